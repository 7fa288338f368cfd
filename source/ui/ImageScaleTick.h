#pragma once

#include "audio/IBeatTickReceiver.h"
#include "engine/scene/SceneObject.h"

// Lets its object grow on each beat and shrink back.
class ImageScaleTick : public Component, public IBeatTickReceiver {
 public:
  glm::vec2 scale{1};  // the object's largest scale, reached `time` seconds after each beat
  float time = 0.5f;   // seconds to grow; shrinking takes the same time

  void Tick(int bpm) override;

  void OnEnable() override { baseScale = Object().scale; }
  void OnDisable() override;
  static void Describe(Type<ImageScaleTick>& type);

 private:
  glm::vec2 baseScale{1};
};
