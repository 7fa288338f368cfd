#pragma once

#include "engine/scene/Component.h"

// Makes an object jump and swing when a KnockTrigger fires, as if it hung loosely above the stage.
class ShakeWhenKnocked : public Component {
 public:
  float seconds = 0.7f;
  float jump = 20;   // in canvas units
  float swing = -3;  // degrees; below 0 the left end jumps higher

  void OnStart() override;
  static void Describe(Type<ShakeWhenKnocked>& type);

 private:
  void Jump();
};
