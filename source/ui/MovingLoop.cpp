#include "ui/MovingLoop.h"

#include <cmath>

#include "engine/Engine.h"

void MovingLoop::OnEnable() {
  phase = engine->random.Range(0.0f, 1.0f) / speed;
  if (engine->random.Range(0.0f, 1.0f) <= 0.5f) speed = -speed;
}

float MovingLoop::CurrentOffset() const {
  return range * static_cast<float>(std::cos((engine->clock.game + phase) * speed));
}

void MovingLoop::OnUpdate() {
  const glm::vec3 place = Object().WorldPosition();
  Object().SetWorldPosition({CurrentOffset(), place.y, place.z});
}

void MovingLopUI::OnUpdate() { Object().position.x = CurrentOffset(); }

void MovingLoop::Describe(Type<MovingLoop>& type) {
  type.Field("range", &MovingLoop::range).Field("speed", &MovingLoop::speed);
}
REGISTER_TYPE(MovingLoop);
REGISTER_TYPE(MovingLopUI);
