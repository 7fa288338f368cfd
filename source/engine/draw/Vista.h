#pragma once

#include "engine/scene/SceneObject.h"

// Shows this object's descendants in perspective: x points to the right, y up and z away from the viewer. Distant things are
// smaller, lie behind near ones and fade into the haze. The horizon is at y = 0 of the 2D world. Pictures stand upright;
// rotated by [90, 0, 0] they lie on the ground.
class Vista : public Component {
 public:
  Ref<SceneObject> eye;    // an object placed at the viewpoint
  float focus = 10;        // the distance at which things have the same size as in the 2D world
  glm::vec2 haze{60, 95};  // the distances at which things start to fade, and at which they are invisible

  glm::mat4 WorldToScreen() const;
  // Returns the point on the ground (y = 0) that is seen at the point `screen`. For sky, and for ground beyond the distance
  // `furthest`, returns the ground at `furthest`.
  glm::vec3 GroundAt(glm::vec2 screen, float furthest) const;

  static void Describe(Type<Vista>& type);
};
