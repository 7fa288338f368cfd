#include "gameplay/BoostItem.h"

#include "ads/AdsManager.h"
#include "core/GameAnalytics.h"
#include "engine/base/Answer.h"
#include "engine/base/Locale.h"
#include "engine/ui/Controls.h"
#include "state/GameConstants.h"
#include "state/LevelController.h"

void BoostItem::OnStart() {
  const auto tell = [this](float factor) { txtInfo->text = "x" + Locale::Decimal(factor, 0, 1); };
  if (boostType == BoostType::Health) tell(GameConstants::HEALTH_BOOST_FACTOR);
  if (boostType == BoostType::SpeedDown) tell(GameConstants::SPEED_DOWN_FACTOR);
  if (boostType == BoostType::SpeedUp) tell(GameConstants::SPEED_UP_FACTOR);
  if (gInUse) gInUse->SetActive(ActiveBoosts::Flag(boostType));
  Object().Need<Button>().onClick.added.Add(this, &BoostItem::OnBtnClick);
}

void BoostItem::OnBtnClick() {
  const Answer<> hide(this, &BoostItem::HideInUse);
  AdsManager::ShowRewardedAd(Answer(this, &BoostItem::OnActive), hide, hide, true);
}

void BoostItem::OnActive() {
  if (gInUse) gInUse->Show();
  ActiveBoosts::Flag(boostType) = true;
  GameAnalytics::SendDesignEvent(
      fmt::format("BoostItem:{}:{}", NameOf(boostType), LevelController::ins->GetCurrentSong()->id));
}

void BoostItem::HideInUse() {
  if (gInUse) gInUse->Hide();
}

void BoostItem::Describe(Type<BoostItem>& type) {
  type.Field("gInUse", &BoostItem::gInUse).Field("txtInfo", &BoostItem::txtInfo).Field("boostType", &BoostItem::boostType);
}
REGISTER_TYPE(BoostItem);
