#pragma once

#include "engine/draw/Drawable.h"

// Clips all descendants of its object to the object's rectangle. Clipped parts can't be touched either.
class Clip : public Drawable {
 public:
  void OnDraw(DrawList& list, const glm::mat4& toWorld) override;
  void OnDrawEnd(DrawList& list) override;
};
