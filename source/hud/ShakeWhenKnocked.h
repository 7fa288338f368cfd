#pragma once

#include "engine/scene/Component.h"

// Makes an object jump and swing when a KnockTrigger fires, as if it hung loosely above the stage.
class ShakeWhenKnocked : public Component {
 public:
  float seconds = 0.7f;
  float jump = 20;   // height of the jump, in canvas units
  float swing = -3;  // how far the object tilts during the jump, in degrees; below 0: the left end goes up first

  void OnStart() override;
  static void Describe(Type<ShakeWhenKnocked>& type);

 private:
  void Jump();
};
