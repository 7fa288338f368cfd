#include "modes/ballhop/CameraShake.h"

#include <glm/geometric.hpp>

#include "engine/draw/Camera.h"

void CameraShake::OnWake() {
  if (camTransform) return;
  Log::Warning("[CameraShake] camTransform no assigned! Will be taken the MainCamera's transform.");
  camTransform = Camera::Main()->Object();
}

// Returns a random point in the unit sphere, evenly distributed.
static glm::vec3 InsideSphere() {
  const auto side = [] { return engine->random.Range(-1.0f, 1.0f); };
  glm::vec3 point(side(), side(), side());
  while (glm::dot(point, point) > 1) point = {side(), side(), side()};
  return point;
}

void CameraShake::OnUpdate() {
  constexpr float PART_OF_WAY = 0.3f;
  if (shakeDuration <= 0) {
    shakeDuration = 0;
    camTransform->position = restPosition;
    return;
  }
  const glm::vec3 goal = restPosition + InsideSphere() * shakeAmount * shakeDuration;
  camTransform->position += (goal - camTransform->position) * PART_OF_WAY;
  shakeDuration -= engine->clock.delta * decreaseFactor;
}

void CameraShake::Describe(Type<CameraShake>& type) {
  type.Field("camTransform", &CameraShake::camTransform)
      .Field("shakeDuration", &CameraShake::shakeDuration)
      .Field("shakeAmount", &CameraShake::shakeAmount)
      .Field("decreaseFactor", &CameraShake::decreaseFactor)
      .Action("Shake", &CameraShake::Shake);
}
REGISTER_TYPE(CameraShake);
