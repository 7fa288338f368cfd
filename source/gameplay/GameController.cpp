#include "gameplay/GameController.h"

#include <cmath>

#include "ads/AdsManager.h"
#include "audio/AudioManager2.h"
#include "audio/MusicController.h"
#include "engine/Engine.h"
#include "engine/touch/Input.h"
#include "gameplay/TutorialController.h"
#include "hud/GameUI.h"
#include "hud/HealthBar.h"
#include "stage/MapData.h"
#include "stage/StageCamera.h"
#include "stage/StageShows.h"
#include "stage/TextScoreBonusEffect.h"
#include "state/GameStatic.h"
#include "state/LevelController.h"
#include "state/PlayerStats.h"
#include "tuning/GameConstants.h"
#include "ui/CommonPopup.h"
#include "ui/SceneLoading.h"

REGISTER_TYPE(GameController);

static constexpr float COUNT_IN_SECONDS = 3;
static constexpr float TEST_BOTTOM_LINE = -2.85f;  // notes leave before they can be missed

void GameController::OnWake() {
  SceneController::OnWake();
  THIS = this;
  if (LevelController::ins) LevelController::ins->onJump.Add(this, &GameController::ReloadScene);
}

void GameController::OnStart() {
  if (GameConstants::IS_TEST_MODE) boards.front()->bottom1Transform->position.y = TEST_BOTTOM_LINE;
  initGame(LevelController::ins->GetCurrentSong());
  gameUI->UpdateScoreInfo();
  AudioManager2::Instance()->StopBGM();
  ReportProgressionStart();
}

void GameController::initGame(const SongPtr& song) {
  SetPlayResult(CreatePlayResult(*song, LevelController::ins->gameDifficultMode));
  songID = stageShows->storyId = song->id;
  isDataSwap = song->isDataSwap;
  LoadSpeedSettings();
  Run(SetUpRoutine(song));
  const LevelController& session = *LevelController::ins;
  if (session.currentSongId == 0 && session.gameMode == GameMode::StoryMode) Object().Add<TutorialController>();
}

void GameController::OnLoadMusicError() {
  SceneLoading::Instance()->EndLoading();
  if (!CommonPopup::ins) return GoToHome();
  CommonPopup::ins->Show(
      "ERROR", "Load assets fail, please back to home and try again!", "Home", [this] { GoToHome(); }, false);
}

// For every new play of a song.
void GameController::ResetGameState() {
  resetSpeed();
  ResetBoxPools(true);
  score = combo = playerNoteCount = 0;
  missCount = perfectCount = goodCount = coolCount = badCount = 0;
  stageCamera->UnlockFocusCharacter();
  PlayerStats::IncreaseNumberTimePlaySong();
}

float GameController::GetCurrentTimePlay() const { return musicController->GetCurrentTimePlay(); }

// --- the start -------------------------------------------------------------------------------------------------------

void GameController::ReadyToPlay() {
  AudioManager2::Instance()->StopBGM();
  isReadyToPlay = true;
  if (!isGameStarted) startGame(1);
}

// The stage and the music become ready in either order, and both ask for the start.
void GameController::startGame(int kind) {
  if (!isReadyToPlay || !musicController->CanStartGame() || gameState == GameState::PAUSE) return;
  isGameStarted = true;
  if (kind == 1) musicController->SetCanGenerateNextNote(true);
  musicController->RunUp(timeMoving);  // for the notes that are heard first
  BeginCountIn(false);
}

// There is never more than one.
void GameController::BeginCountIn(bool isPause) {
  gameState = GameState::PREPARING;
  countIn.Stop();
  countIn = Run(CountInRoutine(isPause));
}

Routine GameController::CountInRoutine(bool isPause) {
  co_await EndOfFrame();
  gameUI->StartGameCount();
  stageCamera->ZoomAtStart();
  co_await Seconds(isPause ? COUNT_IN_SECONDS : std::abs(COUNT_IN_SECONDS - timeMoving));
  gameUI->EndAnimation();
  gameState = GameState::PLAYING;
  musicController->PlayMusic();
  UseLuckyStarBoost();
}

void GameController::replay() {
  ResetGameState();
  musicController->SetCanStartGame(true);
}

// --- pauses ----------------------------------------------------------------------------------------------------------

void GameController::PauseGame() {
  const bool isLesson = gameState == GameState::PAUSE_TUTORIAL;
  if (!isPlaying() && !isPreparing() && !isLesson) return;
  isHeldByTutorial = isLesson;
  countIn.Stop();
  gameState = GameState::PAUSE;
  musicController->PauseMusic();
}

void GameController::ResumeGame() {
  if (gameState != GameState::PAUSE) return;
  gameState = GameState::PREPARING;
  if (std::exchange(isHeldByTutorial, false))
    gameState = GameState::PAUSE_TUTORIAL;
  else if (isGameStarted)
    BeginCountIn(PlayElapsedTime() > 0.01f);  // notes are on their way
  else
    startGame(1);
  AdsManager::hideBannerView(false);
}

void GameController::PauseTutorial() {
  if (!isPlaying()) return;
  gameState = GameState::PAUSE_TUTORIAL;
  musicController->PauseMusic();
}

// The player's own pause outlasts the tutorial's.
void GameController::ResumeTutorial() {
  isHeldByTutorial = false;
  if (gameState != GameState::PAUSE_TUTORIAL) return;
  gameState = GameState::PLAYING;
  musicController->PlayMusic();
}

// Whoever had paused before leaving the game comes back to that pause.
void GameController::OnPause(bool paused) {
  if (GameStatic::ins->currentScreen != GameStatic::ScreenKind::GAME_SCREEN) return;
  if (paused && gameState != GameState::PAUSE) {
    isPausedByBackground = true;
    PauseGame();
  } else if (!paused && std::exchange(isPausedByBackground, false)) {
    ResumeGame();
  }
}

void GameController::OnDestroy() {
  KillTweens(*this);
  if (LevelController::ins) LevelController::ins->onJump.Remove(this, &GameController::ReloadScene);
  engine->clock.scale = 1;
  engine->input.laneKeys.clear();
  if (musicController) musicController->Dispose();
}

void GameController::DebugSwapCharacter() {
  bool& isSwapped = LevelController::ins->isSwapCharacter;
  isSwapped = !isSwapped;
  mapData->SwapCharacter();
}

void GameController::Describe(Type<GameController>& type) {
  type.Base<SceneController>()
      .Field("worldGame", &GameController::worldGame)
      .Field("boards", &GameController::boards)
      .Field("boxSquareTemplate", &GameController::boxSquareTemplate)
      .Field("boxSquareLongTemplate", &GameController::boxSquareLongTemplate)
      .Field("touchEffectTemplate", &GameController::touchEffectTemplate)
      .Field("textScoreBonusEffect", &GameController::textScoreBonusEffect)
      .Field("stageCamera", &GameController::stageCamera)
      .Field("stageShows", &GameController::stageShows)
      .Field("musicController", &GameController::musicController)
      .Field("gDefaultTapArea", &GameController::gDefaultTapArea)
      .Field("healthBar", &GameController::healthBar)
      .Field("gGameOver", &GameController::gGameOver)
      .Field("gameUI", &GameController::gameUI)
      .Field("mapData", &GameController::mapData)
      .Field("isTwoBoppelMode", &GameController::isTwoBoppelMode)
      .Action("PauseGame", &GameController::PauseGame)
      .Action("ResumeGame", &GameController::ResumeGame)
      .Action("replay", &GameController::replay)
      .Action("ToggleTestGroupNoteStatus", &GameController::ToggleTestGroupNoteStatus)
      .Action("Revival", &GameController::Revival)
      .Action("gameOver", &GameController::gameOver)
      .Action("OnBtnNextClick", &GameController::OnBtnNextClick)
      .Action("OnBtnClearWeekClick", &GameController::OnBtnClearWeekClick)
      .Action("AllowActiveScene", &GameController::AllowActiveScene)
      .Action("GoToHome", &GameController::GoToHome);
}
