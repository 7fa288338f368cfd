#pragma once

#include "engine/scene/Component.h"

// Turns its object counter-clockwise at a constant speed.
class RotationLoop : public Component {
 public:
  float timePerLoop = 10;  // seconds for a full turn

  void OnStart() override;
  static void Describe(Type<RotationLoop>& type);
};
