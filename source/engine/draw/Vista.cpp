#include "engine/draw/Vista.h"

#include <algorithm>
#include <glm/gtc/matrix_transform.hpp>

#include "engine/draw/Camera.h"

glm::mat4 Vista::WorldToScreen() const {
  glm::mat4 shrink(0);
  shrink[0][0] = shrink[1][1] = focus;
  shrink[2][3] = 1;
  return Camera::MainToScreen() * shrink * glm::translate(glm::mat4(1), -eye->WorldPosition());
}

glm::vec3 Vista::GroundAt(glm::vec2 screen, float furthest) const {
  const glm::vec3 from = eye->WorldPosition();
  const glm::vec2 flat = glm::inverse(Camera::MainToScreen()) * glm::vec4(screen, 0, 1);
  const float distance = flat.y < 0 ? std::min(focus * from.y / -flat.y, furthest) : furthest;
  return {from.x + flat.x * distance / focus, 0, from.z + distance};
}

void Vista::Describe(Type<Vista>& type) {
  type.Field("eye", &Vista::eye).Field("focus", &Vista::focus).Field("haze", &Vista::haze);
}
REGISTER_TYPE(Vista);
