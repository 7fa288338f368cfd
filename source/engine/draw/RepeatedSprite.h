#pragma once

#include "engine/draw/SpriteRenderer.h"

// Fills its height by repeating a picture from the bottom up, like a string of beads, instead of stretching it.
class RepeatedSprite : public SpriteRenderer {
 public:
  void OnDraw(DrawList& list, const glm::mat4& toWorld) override;
  static void Describe(Type<RepeatedSprite>& type) { type.Base<SpriteRenderer>(); }
};
