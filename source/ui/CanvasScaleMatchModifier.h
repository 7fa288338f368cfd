#pragma once

#include "engine/scene/SceneObject.h"

// Scales the canvas on the same object with the screen's width on phones, and with its height on wider screens, so that the
// whole design is visible everywhere.
class CanvasScaleMatchModifier : public Component {
 public:
  void OnWake() override { UpdateMatch(); }
  void OnUpdate() override { UpdateMatch(); }
  static void Describe(Type<CanvasScaleMatchModifier>&) {}

 private:
  void UpdateMatch();

  glm::vec2 lastScreenSize{0};
};
