#pragma once

#include "audio/IBeatTickReceiver.h"
#include "engine/scene/SceneObject.h"

// Lets its object grow on each beat and shrink back.
class ImageScaleTick : public Component, public IBeatTickReceiver {
 public:
  glm::vec2 scale{1};  // the object's scale on the beat, when it is largest
  float time = 0.5f;   // seconds to grow, and as many to shrink

  void Tick(int bpm) override;

  void OnEnable() override { baseScale = Object().scale; }
  void OnDisable() override;
  static void Describe(Type<ImageScaleTick>& type);

 private:
  glm::vec2 baseScale{1};
};
