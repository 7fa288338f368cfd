#include "engine/draw/Camera.h"

#include <cmath>
#include <glm/gtc/matrix_transform.hpp>

#include "engine/Engine.h"
#include "engine/draw/Screen.h"

REGISTER_TYPE(Camera);

static std::vector<Camera*>& ActiveCameras() {
  static std::vector<Camera*> cameras;
  return cameras;
}

void Camera::OnEnable() { ActiveCameras().push_back(this); }
void Camera::OnDisable() { std::erase(ActiveCameras(), this); }
Camera* Camera::Main() { return ActiveCameras().empty() ? nullptr : ActiveCameras().front(); }

static glm::mat4 Look(glm::vec3 from, float angle, float size) {
  const glm::vec3 middle(engine->screen.Width() / 2.0f, engine->screen.Height() / 2.0f, 0);
  const float pixels = middle.y / std::max(size, 1e-3f);
  glm::mat4 toScreen = glm::translate(glm::mat4(1), middle);
  toScreen = glm::scale(toScreen, glm::vec3(pixels, pixels, 1));
  toScreen = glm::rotate(toScreen, glm::radians(-angle), glm::vec3(0, 0, 1));
  return glm::translate(toScreen, {-from.x, -from.y, 0});
}

glm::mat4 Camera::WorldToScreen() const { return Look(Object().WorldPosition(), Object().WorldAngle(), size); }

glm::mat4 Camera::MainToScreen() {
  constexpr float HALF_WIDTH = 3.2f;
  if (const Camera* camera = Main()) return camera->WorldToScreen();
  return Look(glm::vec3(0), 0, HALF_WIDTH * engine->screen.Height() / engine->screen.Width());
}

glm::vec2 Camera::ToScreen(glm::vec3 world) const { return WorldToScreen() * glm::vec4(world, 1); }

glm::vec2 Camera::ToWorld(glm::vec2 screen) const { return glm::inverse(WorldToScreen()) * glm::vec4(screen, 0, 1); }

void Camera::Describe(Type<Camera>& type) { type.Field("size", &Camera::size).Field("background", &Camera::background); }
