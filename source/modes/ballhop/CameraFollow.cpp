#include "modes/ballhop/CameraFollow.h"

#include <cmath>

#include "engine/Engine.h"

REGISTER_TYPE(CameraFollow);

// Moves like a critically damped spring. The motion is solved exactly, so it is the same at any frame rate.
void CameraFollow::OnLateUpdate() {
  const float delta = engine->clock.delta, pull = 2 / smoothTime, fade = std::exp(-pull * delta);
  const glm::vec3 goal = target->WorldPosition() * part + offset, away = Object().WorldPosition() - goal;
  const glm::vec3 push = velocity + away * pull;
  Object().SetWorldPosition(goal + (away + push * delta) * fade);
  velocity = (velocity - push * pull * delta) * fade;
}
