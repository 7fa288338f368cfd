#pragma once

#include "engine/scene/Component.h"

// On a button: the back key presses it, whenever a finger could.
class BackKey : public Component {
 public:
  void OnUpdate() override;
  static void Describe(Type<BackKey>&) {}

 private:
  Routine PressRoutine();
};
