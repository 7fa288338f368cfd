#pragma once

#include "engine/scene/SceneObject.h"

// Looks at the flat world from the front. Of several active ones, the one that became active first is the main camera.
class Camera : public Component {
 public:
  static constexpr Color NIGHT = {0.086f, 0.129f, 0.243f, 1};

  float size = 5;  // half the height that is seen, in world units
  Color background = NIGHT;

  static Camera* Main();
  static glm::mat4 MainToScreen();  // without a camera: as if one stood in the middle and saw what a phone sees

  // Screen points are pixels from the lower left corner of the picture.
  glm::vec2 ToWorld(glm::vec2 screen) const;
  glm::vec2 ToScreen(glm::vec3 world) const;
  glm::mat4 WorldToScreen() const;

  void OnEnable() override;
  void OnDisable() override;
  static void Describe(Type<Camera>& type);
};
