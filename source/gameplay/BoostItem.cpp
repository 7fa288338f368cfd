#include "gameplay/BoostItem.h"

#include "ads/AdUnlock.h"
#include "core/GameAnalytics.h"
#include "engine/base/Numbers.h"
#include "engine/ui/Controls.h"
#include "state/LevelController.h"
#include "tuning/GameConstants.h"

void BoostItem::OnStart() {
  const std::map<BoostType, float> factors = {{BoostType::Health, GameConstants::HEALTH_BOOST_FACTOR},
                                              {BoostType::SpeedDown, GameConstants::SPEED_DOWN_FACTOR},
                                              {BoostType::SpeedUp, GameConstants::SPEED_UP_FACTOR}};
  if (const auto factor = factors.find(boostType); factor != factors.end() && txtInfo)
    txtInfo->text = "x" + NumberToText(factor->second);
  ShowInUse();
  Object().Need<Button>().onClick.added.Add(this, &BoostItem::OnBtnClick);
}

// Offers the boost in return for watching an advertisement. A boost that is already active stays active, even if the player
// skips the advertisement.
void BoostItem::OnBtnClick() {
  UnlockByAd(*this, {.unlock = [type = boostType] { OnActive(type); }}, [this] { ShowInUse(); });
}

void BoostItem::OnActive(BoostType type) {
  ActiveBoosts::Flag(type) = true;
  const std::string kind(EnumToName(type));
  GameAnalytics::SendDesignEvent("BoostItem:" + kind + ":" + LevelController::ins->GetCurrentSong()->id);
}

void BoostItem::ShowInUse() {
  if (gInUse) gInUse->SetActive(ActiveBoosts::Flag(boostType));
}

void BoostItem::Describe(Type<BoostItem>& type) {
  type.Field("boostType", &BoostItem::boostType)
      .Field("gInUse", &BoostItem::gInUse)
      .Field("txtInfo", &BoostItem::txtInfo)
      .Action("OnBtnClick", &BoostItem::OnBtnClick);
}
REGISTER_TYPE(BoostItem);
