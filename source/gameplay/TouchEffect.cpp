#include "gameplay/TouchEffect.h"

void TouchEffect::SetEffectDirection(bool isNoteDownToUp) {
  if (particle) particle->Object().scale = {1, isNoteDownToUp ? -1 : 1, 1};
}

void TouchEffect::Play(int colorId) {
  const auto has = [colorId](const auto& list) { return colorId >= 0 && colorId < static_cast<int>(list.size()); };
  if (particle) {
    if (has(colorLane)) particle->colors = {colorLane[colorId]};
    Object().Need<Particles>().Play();
  }
  if (has(listTrigger) && listTrigger[colorId]) listTrigger[colorId]->Trigger();
}

void TouchEffect::Describe(Type<TouchEffect>& type) {
  type.Field("particle", &TouchEffect::particle)
      .Field("colorLane", &TouchEffect::colorLane)
      .Field("listTrigger", &TouchEffect::listTrigger)
      .Field("time", &TouchEffect::time)
      .Field("id", &TouchEffect::id);
}
REGISTER_TYPE(TouchEffect);
