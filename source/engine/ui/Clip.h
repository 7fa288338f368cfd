#pragma once

#include "engine/draw/Drawable.h"

// Cuts off what lies below its object in the tree and outside of its element; no finger reaches it there either.
class Clip : public Drawable {
 public:
  void OnDraw(DrawList& list, const glm::mat4& toWorld) override;
  void OnDrawEnd(DrawList& list) override;
};
