#include "modes/ballhop/CameraFollow.h"

#include <cmath>

#include "engine/Engine.h"

REGISTER_TYPE(CameraFollow);

// A spring that doesn't swing, solved exactly: the same for any frame rate.
void CameraFollow::OnLateUpdate() {
  const float delta = engine->clock.delta, pull = 2 / smoothTime, fade = std::exp(-pull * delta);
  const glm::vec3 goal = target->WorldPosition() * part + offset, away = Object().WorldPosition() - goal;
  const glm::vec3 push = velocity + away * pull;
  Object().SetWorldPosition(goal + (away + push * delta) * fade);
  velocity = (velocity - push * pull * delta) * fade;
}
