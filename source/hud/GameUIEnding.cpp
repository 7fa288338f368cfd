// The panels after a song: revival, game over, result.
#include "ads/AdsManager.h"
#include "audio/AudioManager2.h"
#include "engine/base/Callback.h"
#include "gameplay/HitLines.h"
#include "gameplay/SongExit.h"
#include "hud/GameOverController.h"
#include "hud/GameUI.h"
#include "hud/ReplayGame.h"
#include "state/PlayerStats.h"
#include "tuning/GameConstants.h"
#include "ui/AlphaLoading.h"
#include "ui/CommonPopup.h"

GameOverController& GameUI::GameOver() const { return gGameOver->Need<GameOverController>(); }

// --- lost ------------------------------------------------------------------------------------------------------------

void GameUI::ShowReplayScreen() {
  isRevivalAdRequested = false;
  const bool isFree = ReplayGame::IsFree();
  const bool isAutomatic = !isFree && AdsManager::IsRewardedInterstitialAdReady() && GameConstants::REPLAY_DIALOG_TYPE == 0;
  (isAutomatic ? gReplayAutoScreen : gReplayScreen)->Show();
  if (isFree) PlayerStats::freeRevivalUsed = true;
}

void GameUI::ShowAdsRewardToRevival() {
  if (std::exchange(isRevivalAdRequested, true)) return;
  if (auto* offer = gReplayScreen->Get<ReplayGame>()) offer->StopCountDown();
  AdsManager::ShowRewardedAd(Callback<>(this, [this] { Revive(false); }), Callback(this, &GameUI::OnNoRevivalAd),
                             Callback(this, &GameUI::GiveUp), true);
}

void GameUI::Revive(bool half) {
  HideRevivalOffers();
  onRevival.Raise(half);
  AlphaLoading::Close(0.5f);
  AudioManager2::Instance()->StopBGM();
}

void GameUI::GiveUp() {
  onGivenUp.Raise();
  AlphaLoading::Close(0.5f);
}

// Tells the player that no advertisement is available. The revival panel stays open, so the player can try again or give up.
void GameUI::OnNoRevivalAd() {
  isRevivalAdRequested = false;
  if (CommonPopup::ins)
    CommonPopup::ins->Show("ERROR", "No ads found. Please check your network connection and try again!", "OK",
                           Callback(CommonPopup::ins.get(), &CommonPopup::Hide), true);
  AlphaLoading::Close(0.5f);
}

void GameUI::HideRevivalOffers() {
  gReplayAutoScreen->Hide();
  gReplayScreen->Hide();
}

void GameUI::ShowGameOverScreen(Animator* customGameOver) {
  isLeaving = false;
  if (customGameOver) {
    GameOver().animator = customGameOver;
    customGameOver->Object().Show();
  }
  HideRevivalOffers();
  gGameOver->Show();
  for (const auto& object : listStartGame)
    if (object != &textInfo->Object()) object->Hide();
}

void GameUI::OnBtnReplayClick() { GameOver().OnBtnReplayClick(); }

void GameUI::OnBtnHomeClick() {
  if (BeginToLeave()) Run(GoHomeRoutine());
}

Routine GameUI::GoHomeRoutine() {
  GameOver().PlayClosing();
  co_await Seconds(GameOverController::CLOSING_TIME);
  SongExit::ins->GoToHome();
}

bool GameUI::BeginToLeave() { return !std::exchange(isLeaving, true); }

// --- won -------------------------------------------------------------------------------------------------------------

void GameUI::ShowResultScreen() {
  isLeaving = false;
  gGameResult->Show();
  gButtonSkip->Hide();
  HideStartGame();
  HitLines::ins->Hide();
}

void GameUI::ShowWeekClearScreen() {
  isLeaving = false;
  gWeekClear->Show();
  gGameResult->Hide();
  AdsManager::ShowAdsAndLoading(false);
}

void GameUI::OnBtnClearWeekClick() {
  if (BeginToLeave()) SongExit::ins->OnBtnClearWeekClick();
}
