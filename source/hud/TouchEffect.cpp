#include "hud/TouchEffect.h"

void TouchEffect::SetEffectDirection(bool upwards) {
  if (particle) particle->Object().scale = {1, upwards ? -1 : 1, 1};
}

void TouchEffect::Play(int colorId) {
  const auto index = static_cast<size_t>(colorId);
  if (particle) {
    if (index < colorLane.size()) particle->colors = {colorLane[index]};
    Object().Need<Particles>().Play();
  }
  if (index < listTrigger.size()) listTrigger[index]->Trigger();
}

void TouchEffect::Describe(Type<TouchEffect>& type) {
  type.Field("particle", &TouchEffect::particle)
      .Field("colorLane", &TouchEffect::colorLane)
      .Field("listTrigger", &TouchEffect::listTrigger)
      .Field("time", &TouchEffect::time)
      .Field("id", &TouchEffect::id);
}
REGISTER_TYPE(TouchEffect);
