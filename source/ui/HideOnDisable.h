#pragma once

#include "engine/scene/SceneObject.h"

// Once it has disappeared, with whatever it lies in, it stays hidden until it is shown itself.
class HideOnDisable : public Component {
 public:
  void OnDisable() override { Object().Hide(); }
  static void Describe(Type<HideOnDisable>&) {}
};
