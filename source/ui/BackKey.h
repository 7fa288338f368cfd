#pragma once

#include "engine/scene/Component.h"

// Lets the back key press the button on the same object, as long as a finger could press that button too.
class BackKey : public Component {
 public:
  void OnUpdate() override;
  static void Describe(Type<BackKey>&) {}

 private:
  Routine PressRoutine();
};
