#include "hud/RewardFullAutoShow.h"

#include "ads/AdsManager.h"
#include "ads/FullScreenAd.h"
#include "engine/base/Callback.h"
#include "ui/AlphaLoading.h"

static constexpr int COUNT_DOWN_SECONDS = 3;

void RewardFullAutoShow::OnEnable() {
  txtCountDown->StartRun(COUNT_DOWN_SECONDS, Callback(this, &RewardFullAutoShow::OnCountdownEnd));
  if (!AdsManager::IsRewardedInterstitialAdReady()) Skip();
}

// Stops the countdown while an advertisement covers the game. That can happen when the player returns to the game.
void RewardFullAutoShow::OnUpdate() { txtCountDown->Hold(FullScreenAd::IsShown()); }

void RewardFullAutoShow::OnCountdownEnd(bool) {
  ShowAdsReward();
  Object().Hide();
}

void RewardFullAutoShow::ShowAdsReward() {
  const Callback<> noReward(this, &RewardFullAutoShow::OnNoReward);
  AdsManager::ShowRewardedInterstitialAd(Callback(this, &RewardFullAutoShow::OnAdRewarded), noReward, noReward);
}

void RewardFullAutoShow::OnAdRewarded() {
  onAutoRun.Raise();
  AlphaLoading::Close(0.5f);
}

void RewardFullAutoShow::OnNoReward() {
  Skip();
  AlphaLoading::Close(0.5f);
}

void RewardFullAutoShow::Skip() {
  Object().Hide();
  onSkip.Raise();
}

void RewardFullAutoShow::Describe(Type<RewardFullAutoShow>& type) {
  type.Field("onAutoRun", &RewardFullAutoShow::onAutoRun)
      .Field("onSkip", &RewardFullAutoShow::onSkip)
      .Field("txtCountDown", &RewardFullAutoShow::txtCountDown)
      .Action("Skip", &RewardFullAutoShow::Skip);
}
REGISTER_TYPE(RewardFullAutoShow);
