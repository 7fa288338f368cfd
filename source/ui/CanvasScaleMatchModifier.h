#pragma once

#include "engine/scene/SceneObject.h"

// Scales the canvas of its object so that the whole design is always visible. On phones the design fills the width of the
// screen, on wider screens the height.
class CanvasScaleMatchModifier : public Component {
 public:
  void OnWake() override { UpdateMatch(); }
  void OnUpdate() override { UpdateMatch(); }
  static void Describe(Type<CanvasScaleMatchModifier>&) {}

 private:
  void UpdateMatch();

  glm::vec2 lastScreenSize{0};
};
