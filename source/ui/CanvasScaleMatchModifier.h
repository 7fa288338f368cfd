#pragma once

#include "engine/scene/SceneObject.h"

// Scales the canvas of its object so that the whole design is always visible: to the screen's width on phones, and to the
// screen's height on wider screens.
class CanvasScaleMatchModifier : public Component {
 public:
  void OnWake() override { UpdateMatch(); }
  void OnUpdate() override { UpdateMatch(); }
  static void Describe(Type<CanvasScaleMatchModifier>&) {}

 private:
  void UpdateMatch();

  glm::vec2 lastScreenSize{0};
};
