#pragma once

#include <glm/mat4x4.hpp>

#include "engine/scene/SceneObject.h"

class DrawList;

// A component that can be seen. Drawing is called once a frame for each active one, in tree order; what it puts into the
// list is sorted by order, then depth, then tree order.
class Drawable : public Component {
 public:
  virtual void OnDraw(DrawList& list, const glm::mat4& toWorld) = 0;
  virtual void OnDrawEnd(DrawList&);  // for a Clip: after everything below its object
};
