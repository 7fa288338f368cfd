#pragma once

#include "engine/draw/Drawable.h"

// Clips everything below its object to the object's rectangle. The hidden parts can't be touched either.
class Clip : public Drawable {
 public:
  void OnDraw(DrawList& list, const glm::mat4& toWorld) override;
  void OnDrawEnd(DrawList& list) override;
};
