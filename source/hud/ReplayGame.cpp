#include "hud/ReplayGame.h"

#include "ads/AdsManager.h"
#include "ads/FullScreenAd.h"
#include "audio/MusicController.h"
#include "engine/base/Callback.h"
#include "hud/GameUI.h"
#include "state/PlayerStats.h"
#include "tuning/GameConstants.h"

static constexpr int COUNT_DOWN_SECONDS = 3;

bool ReplayGame::IsEarly() {
  return MusicController::ins->GetCurrentTimePlay() <= static_cast<float>(GameConstants::FREE_REVIVAL_SECONDS);
}

bool ReplayGame::IsFree() {
  const bool isNewPlayer = PlayerStats::GetNumberTimePlayGame() <= GameConstants::FREE_REVIVAL_LAUNCHES;
  return (isNewPlayer && !PlayerStats::freeRevivalUsed) || IsEarly();
}

void ReplayGame::OnEnable() {
  if (txtCountDown) {
    const bool isHurried = AdsManager::IsRewardedInterstitialAdReady();
    txtCountDown->Object().SetActive(isHurried);
    if (isHurried) txtCountDown->StartRun(COUNT_DOWN_SECONDS, Callback(this, &ReplayGame::OnCountdownEnd));
  }
  if (!btnRevival || !btnFreeRevival) return;
  btnFreeRevival->SetActive(IsFree());
  btnRevival->SetActive(!IsFree());
}

// Stops the countdown while an advertisement covers the game. That can happen when the player returns to the game.
void ReplayGame::OnUpdate() {
  if (txtCountDown) txtCountDown->Hold(FullScreenAd::IsShown());
}

void ReplayGame::StopCountDown() {
  if (txtCountDown) txtCountDown->Stop();
}

void ReplayGame::OnCountdownEnd(bool) {
  ShowAdsRewardToRevival();
  Object().Hide();
}

void ReplayGame::ShowAdsRewardToRevival() {
  StopCountDown();
  const Callback<> noReward(GameUI::ins.get(), &GameUI::GiveUp);
  AdsManager::ShowRewardedInterstitialAd(Callback<>(GameUI::ins.get(), [] { GameUI::ins->Revive(false); }), noReward,
                                         noReward);
}

void ReplayGame::FreeRevival() { GameUI::ins->Revive(IsEarly()); }

// Gives up the song, unless the player has pressed the revival button at the same time.
void ReplayGame::Skip() {
  if (GameUI::ins->IsRevivalAdRequested()) return;
  Object().Hide();
  GameUI::ins->GiveUp();
}

void ReplayGame::Describe(Type<ReplayGame>& type) {
  type.Field("txtCountDown", &ReplayGame::txtCountDown)
      .Field("btnRevival", &ReplayGame::btnRevival)
      .Field("btnFreeRevival", &ReplayGame::btnFreeRevival)
      .Action("ShowAdsRewardToRevival", &ReplayGame::ShowAdsRewardToRevival)
      .Action("FreeRevival", &ReplayGame::FreeRevival)
      .Action("Skip", &ReplayGame::Skip);
}
REGISTER_TYPE(ReplayGame);
