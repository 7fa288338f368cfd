#include "stage/TimeMusicTrigger.h"

#include "audio/MusicController.h"
#include "engine/Engine.h"

REGISTER_TYPE(TimeMusicTrigger);

void TimeMusicTrigger::SkipAll(float songTime) { isTriggered = isTriggered || songTime > timeTrigger; }

void TimeMusicTrigger::OnUpdate() {
  if (isTriggered || !MusicController::ins || MusicController::ins->GetCurrentTimePlay() <= timeTrigger) return;
  isTriggered = true;
  std::vector<Ref<DoTrigger>> fired = listTrigger;
  if (numTriggerRandom > 0) {
    engine->random.Shuffle(fired);
    fired.resize(std::min(fired.size(), static_cast<size_t>(numTriggerRandom)));
  }
  DoTrigger::FireAll(fired);
}

void TimeMusicTrigger::Describe(Type<TimeMusicTrigger>& type) {
  type.Field("timeTrigger", &TimeMusicTrigger::timeTrigger)
      .Field("listTrigger", &TimeMusicTrigger::listTrigger)
      .Field("numTriggerRandom", &TimeMusicTrigger::numTriggerRandom);
}
