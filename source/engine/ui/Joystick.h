#pragma once

#include "engine/ui/Controls.h"

// An on-screen joystick for one thumb. It leans towards the finger and returns to the middle when the finger is lifted.
class Joystick : public Touchable {
 public:
  Ref<SceneObject> knob;  // child object that follows the finger, at most to the joystick's edge

  glm::vec2 Axes() const { return axes; }  // x from -1 (left) to 1 (right), y from -1 (down) to 1 (up); 0 at rest

  void OnPointerDown(glm::vec2 point) override { Lean(point); }
  void OnPointerMove(glm::vec2 point) override { Lean(point); }
  void OnPointerUp(glm::vec2) override { SetAxes({0, 0}); }
  void OnDisable() override { SetAxes({0, 0}); }
  static void Describe(Type<Joystick>& type);

 private:
  void Lean(glm::vec2 point);
  void SetAxes(glm::vec2 newAxes);

  glm::vec2 axes{0};
};
