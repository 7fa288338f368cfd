// The end of a song, won or lost, and revivals, which continue a lost song.
#include <algorithm>

#include "ads/AdsManager.h"
#include "audio/AudioManager2.h"
#include "audio/MusicController.h"
#include "core/AnalyticsEvents.h"
#include "core/DelayedCall.h"
#include "engine/Engine.h"
#include "engine/base/Callback.h"
#include "engine/platform/PlatformServices.h"
#include "gameplay/BoxBase.h"
#include "gameplay/GameController.h"
#include "gameplay/NoteTimeline.h"
#include "gameplay/Tally.h"
#include "gameplay/stagecraft/PlayerHealth2.h"
#include "hud/GameUI.h"
#include "hud/HealthBar.h"
#include "stage/MapData.h"
#include "stage/StageCamera.h"
#include "stage/StageShows.h"
#include "state/ActiveBoosts.h"
#include "state/GameActivityCenter.h"
#include "state/LevelController.h"
#include "state/PlayMode.h"
#include "tuning/GameConstants.h"

static constexpr float ANIMATION_DELAY = 1;  // seconds from the end of a song, won or lost, to the stage's animation

static LevelController& Session() { return *LevelController::ins; }

static const GameEventReporter& Reports() { return AnalyticsEvents::Instance().GameEvents; }

// Adds the song's score to the session's total, and stops updating the score line. The line shows the total plus the song's
// score, so it would now count the song twice.
void GameController::AddScoreToSession() {
  tally->onTally.Remove(gameUI.get(), &GameUI::UpdateScoreInfo);
  Session().AddScore(tally->score);
}

// --- won -------------------------------------------------------------------------------------------------------------

void GameController::EndSong() {
  Log::Info("Song end. Start bonus time");
  musicController->PauseMusic();
  ChangeState(GameState::PRE_GAME_OVER);
  AddScoreToSession();
  Session().SaveWin();
  if (mapData->listEndAnimation.empty()) return EndAnimationEnd();
  AdsManager::showBannerView(false);
  stageCamera->FocusCharacter(nullptr);
  stageShows->PlayAnimations(mapData->listEndAnimation, mapData->backgroundMusicEnd, ANIMATION_DELAY,
                             [this] { EndAnimationEnd(); });
}

void GameController::EndAnimationEnd() {
  AudioManager2::Instance()->StopBGM();
  isReadyToPlay = true;
  ShowResult();
  const Ref<AudioClip> own(Session().customAudioClip.get());
  if (const Ref<AudioClip>& song = own ? own : mapData->musicInst) AudioManager2::Instance()->PlayBGMusic(song);
  if (Session().CanBeLost()) ActiveBoosts::Reset();
  AdsManager::showBannerView(false);
  switch (PlayMode::Of(Session().gameMode).winReport) {
    case PlayMode::WinReport::AFTER_AD:
      return AdsManager::ShowAdsAndLoading(true, Callback<bool>(this, [this](bool) { SubmitPlayResult(); }));
    case PlayMode::WinReport::AT_ONCE:
      return SubmitPlayResult();
    case PlayMode::WinReport::NEVER:
      return;
  }
}

void GameController::ShowResult() { gameUI->ShowResultScreen(); }

// --- lost ------------------------------------------------------------------------------------------------------------

// Stops the song when the player's health has run out. The very first song of the story can't be lost, nor can a song that
// has already ended.
void GameController::PreGameOver() {
  if (!Session().CanBeLost()) return;
  if (gameState == GameState::GAME_OVER || gameState == GameState::PRE_GAME_OVER) return;
  Log::Info("PreGameOver");
  countIn.Stop();  // the song must not start if the health runs out during the count-in
  musicController->PauseMusic();
  ChangeState(GameState::GAME_OVER);
  Reports().OnProgressionFail(PlayMode::ProgressionName(), tally->score);
  engine->platform.haptics->Play(Haptics::Pulse::FAILURE);
  if (mapData->listLoseAnimation.empty()) return ShowReviveOrGameOver();
  AdsManager::showBannerView(false);
  stageCamera->FocusCharacter(nullptr);
  stageShows->PlayAnimations(mapData->listLoseAnimation, mapData->backgroundMusicEnd, ANIMATION_DELAY,
                             [this] { ShowReviveOrGameOver(); });
}

void GameController::ShowReviveOrGameOver() {
  AudioManager2::Instance()->StopBGM();
  gameUI->gButtonSkip->Hide();
  isReadyToPlay = true;
  if (Session().numRevival < GameConstants::MAX_REVIVALS)
    gameUI->ShowReplayScreen();
  else
    gameOver();
}

void GameController::gameOver() {
  Log::Info("GameOver");
  ChangeState(GameState::GAME_OVER);
  stageCamera->FocusCharacter(nullptr);
  gameUI->ShowGameOverScreen(mapData->animCustomGameOver.get());
  UpdatePlayResult();
  GetPlayResult().IsFinished = false;
  GameActivityCenter::Instance()->PushActivity(std::make_shared<GameOverActivity>(currentPlayResult));
  AddScoreToSession();
  ActiveBoosts::Reset();
  AdsManager::showBannerView(false);
}

// --- revived ---------------------------------------------------------------------------------------------------------

void GameController::Revival(bool half) {
  ++Session().numRevival;
  healthBar->SetPlayerHealth(healthBar->MAX_HEALTH * (half ? 0.5f : 1));
  if (PlayerHealth2::ins) PlayerHealth2::ins->RecoverFull();
  musicController->SetTimePlayMusic(std::max(GetCurrentTimePlay() - GameConstants::REVIVE_REWIND_TIME, 0.0f));
  healthBar->undyingUntil = GetCurrentTimePlay() + GameConstants::REVIVE_UNDYING_TIME;
  musicController->RewindSilently(timeline->timeMoving);  // gives the notes time to reach the hit line
  timeline->MoveBoxes();
  ChangeState(GameState::PREPARING);
  for (BoxBase* box : timeline->ActiveBoxes()) box->ResetAfterRewind();
  Run(DelayedCall::Create(0.5f, [this] { ContinueAfterRevival(); }));
}

// Starts the song again after a revival. If the player has paused meanwhile, ResumeGame starts it instead.
void GameController::ContinueAfterRevival() {
  if (gameState != GameState::PREPARING) return;
  musicController->ChangeBPM(musicController->bpm);
  startGame(0);
}

// --- the result ------------------------------------------------------------------------------------------------------

void GameController::UpdatePlayResult() {
  PlayResult& result = GetPlayResult();
  tally->WriteTo(result);
  result.SetGameMode(Session().gameMode);
  result.IsClearWeek = Session().IsClearWeek();
  result.IsTryWeek = Session().isTryWeek;
  result.PlayDate = engine->clock.date;
}

void GameController::SubmitPlayResult() {
  UpdatePlayResult();
  Log::Info("PushFinishedGameActivity: {}", GetPlayResult().ToString());
  GameActivityCenter::Instance()->PushActivity(std::make_shared<FinishedGameActivity>(currentPlayResult));
}
