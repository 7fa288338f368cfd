#pragma once

#include <glm/mat4x4.hpp>

#include "engine/scene/SceneObject.h"

class DrawList;

// A component that draws something. OnDraw is called once a frame for each active drawable, in tree order. DrawList then
// sorts the shapes from back to front.
class Drawable : public Component {
 public:
  virtual void OnDraw(DrawList& list, const glm::mat4& toWorld) = 0;
  virtual void OnDrawEnd(DrawList&);  // only called for a Clip, to end the clipping after all descendants are drawn
};
