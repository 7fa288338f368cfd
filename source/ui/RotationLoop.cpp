#include "ui/RotationLoop.h"

#include "engine/motion/Tween.h"

void RotationLoop::OnStart() {
  TweenRotationBy(Object(), {0, 0, 360}, timePerLoop).SetEase(Ease::LINEAR).SetRepeat(Tween::FOREVER);
}

void RotationLoop::Describe(Type<RotationLoop>& type) { type.Field("timePerLoop", &RotationLoop::timePerLoop); }
REGISTER_TYPE(RotationLoop);
