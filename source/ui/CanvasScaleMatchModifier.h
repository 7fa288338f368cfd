#pragma once

#include "engine/scene/SceneObject.h"

// Lets the canvas beside it follow the screen's width on phones and its height on anything wider, so that all that was
// designed can be seen everywhere.
class CanvasScaleMatchModifier : public Component {
 public:
  void OnWake() override { UpdateMatch(); }
  void OnUpdate() override { UpdateMatch(); }
  static void Describe(Type<CanvasScaleMatchModifier>&) {}

 private:
  void UpdateMatch();

  glm::vec2 lastScreenSize{0};
};
