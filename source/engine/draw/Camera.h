#pragma once

#include "engine/scene/SceneObject.h"

// Looks at the flat world from the front. The first active one is the main camera.
class Camera : public Component {
 public:
  float size = 5;  // half the height that is seen, in world units
  Color background = {0.086f, 0.129f, 0.243f, 1};

  static Camera* Main();

  // Screen points are pixels from the lower left corner of the picture.
  glm::vec2 ToWorld(glm::vec2 screen) const;
  glm::vec2 ToScreen(glm::vec3 world) const;
  glm::mat4 WorldToScreen() const;

  static void Describe(Type<Camera>& type);
};
