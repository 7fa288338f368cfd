#include "ui/ShakeRandom.h"

#include "engine/Engine.h"
#include "engine/motion/Tween.h"

void ShakeRandom::OnStart() {
  Sequence shakes(*this);
  shakes.Wait(engine->random.Range(minTime, maxTime));
  shakes.Append(Shake(Object(), ShakenProperty::ROTATION, timeShake, strengthRotate));
  shakes.SetRepeat(Tween::FOREVER);
}

void ShakeRandom::Describe(Type<ShakeRandom>& type) {
  type.Field("minTime", &ShakeRandom::minTime)
      .Field("maxTime", &ShakeRandom::maxTime)
      .Field("timeShake", &ShakeRandom::timeShake)
      .Field("strengthRotate", &ShakeRandom::strengthRotate);
}
REGISTER_TYPE(ShakeRandom);
