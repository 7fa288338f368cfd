#pragma once

#include "engine/scene/Component.h"

// A part of the stage that belongs to the notes: it keeps its distance from the player's hit line, which lies lower on a
// tall screen. Where notes rise it is above the line, since those that nobody sings leave there.
class BelowHitLine : public Component {
 public:
  float distance = 0;  // world units

  void OnLateUpdate() override;
  static void Describe(Type<BelowHitLine>& type) { type.Field("distance", &BelowHitLine::distance); }
};
