#pragma once

#include "audio/IBeatTickReceiver.h"
#include "engine/scene/SceneObject.h"

// Grows on each beat and shrinks back.
class ImageScaleTick : public Component, public IBeatTickReceiver {
 public:
  glm::vec2 scale{1};  // how large it grows
  float time = 0.5f;   // seconds to grow, and as many to shrink

  void Tick(int bpm) override;

  void OnEnable() override { baseScale = Object().scale; }
  void OnDisable() override;
  static void Describe(Type<ImageScaleTick>& type);

 private:
  glm::vec2 baseScale{1};
};
