#pragma once

#include "engine/ui/Controls.h"

// A stick for one thumb. It leans towards the finger and goes back to the middle when that is lifted.
class Joystick : public Touchable {
 public:
  Ref<SceneObject> knob;  // a child; how far it goes is up to the stick's own size

  glm::vec2 Axes() const { return axes; }  // -1 to 1 each, right and up; 0 at rest

  void OnPointerDown(glm::vec2 point) override { Lean(point); }
  void OnPointerMove(glm::vec2 point) override { Lean(point); }
  void OnPointerUp(glm::vec2) override { Stand({0, 0}); }
  void OnDisable() override { Stand({0, 0}); }
  static void Describe(Type<Joystick>& type);

 private:
  void Lean(glm::vec2 point);
  void Stand(glm::vec2 newAxes);

  glm::vec2 axes{0};
};
