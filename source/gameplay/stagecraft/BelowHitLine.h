#pragma once

#include "engine/scene/Component.h"

// Keeps an object of the stage at a fixed distance below the player's hit line, which is lower on tall screens. In modes
// with rising notes, the object is above the line instead.
class BelowHitLine : public Component {
 public:
  float distance = 0;  // world units

  void OnLateUpdate() override;
  static void Describe(Type<BelowHitLine>& type) { type.Field("distance", &BelowHitLine::distance); }
};
