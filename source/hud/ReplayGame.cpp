#include "hud/ReplayGame.h"

#include "ads/AdsManager.h"
#include "audio/AudioManager2.h"
#include "audio/MusicController.h"
#include "engine/base/Answer.h"
#include "gameplay/GameController.h"
#include "state/PlayerStats.h"
#include "tuning/GameConstants.h"
#include "ui/AlphaLoading.h"

static constexpr int COUNT_DOWN_SECONDS = 3;

bool ReplayGame::IsEarly() {
  return GameController::THIS->musicController->GetCurrentTimePlay() <=
         static_cast<float>(GameConstants::FREE_REVIVAL_SECONDS);
}

bool ReplayGame::IsFree() {
  const bool isNewPlayer = PlayerStats::GetNumberTimePlayGame() <= GameConstants::FREE_REVIVAL_LAUNCHES;
  return (isNewPlayer && !PlayerStats::freeRevivalUsed) || IsEarly();
}

void ReplayGame::OnEnable() {
  if (txtCountDown) txtCountDown->StartRun(COUNT_DOWN_SECONDS, Answer(this, &ReplayGame::OnCountdownEnd));
  if (!btnRevival || !btnFreeRevival) return;
  btnFreeRevival->SetActive(IsFree());
  btnRevival->SetActive(!IsFree());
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
  const Answer<> noReward(this, &ReplayGame::OnNoReward);
  AdsManager::ShowRewardedInterstitialAd(Answer(this, &ReplayGame::ReviveAfterAd), noReward, noReward);
}

void ReplayGame::ReviveAfterAd() {
  GameController::THIS->Revival(false);
  AlphaLoading::Close(0.5f);
  AudioManager2::Instance()->StopBGM();
}

void ReplayGame::OnNoReward() {
  GameController::THIS->gameOver();
  AlphaLoading::Close(0.5f);
}

void ReplayGame::FreeRevival() {
  Object().Hide();
  GameController::THIS->Revival(IsEarly());
  AudioManager2::Instance()->StopBGM();
}

void ReplayGame::Skip() {
  Object().Hide();
  GameController::THIS->gameOver();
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
