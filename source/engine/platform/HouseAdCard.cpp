#include "engine/platform/HouseAdCard.h"

#include "engine/Engine.h"

void HouseAdCard::OnStart() {
  if (!postcards.empty()) picture->sprite = postcards[engine->clock.frame % postcards.size()];
  Run(CountDown());
}

Routine HouseAdCard::CountDown() {
  collect->interactable = false;
  for (int left = seconds; left > 0; --left) {
    timeLeft->text = std::to_string(left);
    co_await RealSeconds(1);
  }
  timeLeft->Object().Hide();
  collect->interactable = true;
  if (skip) skip->Hide();
}

void HouseAdCard::End(AdResult how) {
  result = how;
  Object().Destroy();
}

void HouseAdCard::OnDestroy() {
  engine->platform.CallLater([ended = ended, result = result] { ended(result); });
}

void HouseAdCard::Describe(Type<HouseAdCard>& type) {
  type.Field("seconds", &HouseAdCard::seconds)
      .Field("postcards", &HouseAdCard::postcards)
      .Field("picture", &HouseAdCard::picture)
      .Field("timeLeft", &HouseAdCard::timeLeft)
      .Field("collect", &HouseAdCard::collect)
      .Field("skip", &HouseAdCard::skip)
      .Action("Collect", &HouseAdCard::Collect)
      .Action("Skip", &HouseAdCard::Skip);
}
REGISTER_TYPE(HouseAdCard);
