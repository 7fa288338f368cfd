#include "hud/TextScoreBonusEffect.h"

void TextScoreBonusEffect::PlayEffectByState(HitRating, const std::string&, const std::string&) { Run(Finish()); }

Routine TextScoreBonusEffect::Finish() {
  co_await Seconds(1);
  pool->ReturnItem(Object());
}

void TextScoreBonusEffect::Describe(Type<TextScoreBonusEffect>&) {}
REGISTER_TYPE(TextScoreBonusEffect);
