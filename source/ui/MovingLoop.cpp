#include "ui/MovingLoop.h"

#include <cmath>

#include "engine/Engine.h"
#include "engine/motion/Tween.h"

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

void RotationLoop::OnStart() {
  TweenRotationBy(Object(), {0, 0, 360}, timePerLoop).SetEase(Ease::LINEAR).SetRepeat(Tween::FOREVER);
}

void ShakeRandom::OnStart() {
  Sequence shakes(*this);
  shakes.Wait(engine->random.Range(minTime, maxTime));
  shakes.Append(Shake(Object(), Shaken::ROTATION, timeShake, strengthRotate));
  shakes.SetRepeat(Tween::FOREVER);
}

void MovingLoop::Describe(Type<MovingLoop>& type) {
  type.Field("range", &MovingLoop::range).Field("speed", &MovingLoop::speed);
}
void RotationLoop::Describe(Type<RotationLoop>& type) { type.Field("timePerLoop", &RotationLoop::timePerLoop); }
void ShakeRandom::Describe(Type<ShakeRandom>& type) {
  type.Field("minTime", &ShakeRandom::minTime)
      .Field("maxTime", &ShakeRandom::maxTime)
      .Field("timeShake", &ShakeRandom::timeShake)
      .Field("strengthRotate", &ShakeRandom::strengthRotate);
}
REGISTER_TYPE(MovingLoop);
REGISTER_TYPE(MovingLopUI);
REGISTER_TYPE(RotationLoop);
REGISTER_TYPE(ShakeRandom);
