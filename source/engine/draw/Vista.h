#pragma once

#include "engine/scene/SceneObject.h"

// Below this object the world has depth: x goes to the right, y up and z away from us. What is further is smaller, lies
// behind and fades into the haze. The point straight ahead of the eye is the middle of the flat world, so its y = 0 is the
// horizon. Pictures stand upright; turned by [90, 0, 0] they lie on the ground.
class Vista : public Component {
 public:
  Ref<SceneObject> eye;    // an object of the same world
  float focus = 10;        // at this distance a thing is as large as in the flat world
  glm::vec2 haze{60, 95};  // the distances where things begin to fade, and where they are gone

  glm::mat4 WorldToScreen() const;
  // The place at y = 0 that is seen at this point of the screen. Further up, and in the sky, it is the furthest one below.
  glm::vec3 Ground(glm::vec2 screen, float furthest) const;

  static void Describe(Type<Vista>& type);
};
