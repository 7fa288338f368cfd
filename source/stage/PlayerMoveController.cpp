#include "stage/PlayerMoveController.h"

#include <algorithm>

glm::vec2 PlayerMoveController::GetMoveDirection() const {
  const glm::vec2 stick = inputControl->Axes();
  const float most = std::max(std::abs(stick.x), std::abs(stick.y));
  return most == 0 ? stick : stick / most;
}

void PlayerMoveController::OnUpdate() {
  if (!canMove) return;
  const glm::vec2 way = GetMoveDirection() * moveSpeed;
  const glm::vec3 least = boundaryTransform1->WorldPosition(), most = boundaryTransform2->WorldPosition();
  const glm::vec3 place = target->WorldPosition();
  const auto within = [](float value, float low, float high) { return std::min(std::max(value, low), high); };
  target->SetWorldPosition({within(place.x + way.x, least.x, most.x), within(place.y + way.y, least.y, most.y), place.z});
}

void PlayerMoveController::Describe(Type<PlayerMoveController>& type) {
  type.Field("inputControl", &PlayerMoveController::inputControl)
      .Field("target", &PlayerMoveController::target)
      .Field("moveSpeed", &PlayerMoveController::moveSpeed)
      .Field("canMove", &PlayerMoveController::canMove)
      .Field("boundaryTransform1", &PlayerMoveController::boundaryTransform1)
      .Field("boundaryTransform2", &PlayerMoveController::boundaryTransform2);
}
REGISTER_TYPE(PlayerMoveController);
