#pragma once

#include "engine/scene/SceneObject.h"

// Hides its object when a parent is hidden, so that it doesn't reappear together with the parent.
class HideOnDisable : public Component {
 public:
  void OnDisable() override { Object().Hide(); }
  static void Describe(Type<HideOnDisable>&) {}
};
