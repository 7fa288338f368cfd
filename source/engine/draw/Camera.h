#pragma once

#include "engine/scene/SceneObject.h"

// An orthographic camera for the 2D world. If several cameras are active, the one activated first is the main camera.
class Camera : public Component {
 public:
  static constexpr Color NIGHT = {0.086f, 0.129f, 0.243f, 1};

  float size = 5;  // half the visible height, in world units
  Color background = NIGHT;

  static Camera* Main();
  static glm::mat4 MainToScreen();  // the main camera's WorldToScreen(); without a camera, a view 6.4 units wide

  // Points on the screen are in pixels, from the lower left corner of the viewport.
  glm::vec2 ToWorld(glm::vec2 screen) const;
  glm::vec2 ToScreen(glm::vec3 world) const;
  glm::mat4 WorldToScreen() const;

  void OnEnable() override;
  void OnDisable() override;
  static void Describe(Type<Camera>& type);
};
