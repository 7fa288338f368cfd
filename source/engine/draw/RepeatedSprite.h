#pragma once

#include "engine/draw/SpriteRenderer.h"

// A picture that is repeated along its height, from the lower end on, where others are stretched: a string of beads.
class RepeatedSprite : public SpriteRenderer {
 public:
  void OnDraw(DrawList& list, const glm::mat4& toWorld) override;
  static void Describe(Type<RepeatedSprite>& type) { type.Base<SpriteRenderer>(); }
};
