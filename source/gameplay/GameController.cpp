#include "gameplay/GameController.h"

#include <cmath>

#include "ads/AdsManager.h"
#include "ads/FullScreenAd.h"
#include "audio/AudioManager2.h"
#include "audio/MusicController.h"
#include "core/AnalyticsEvents.h"
#include "engine/Engine.h"
#include "engine/draw/Camera.h"
#include "engine/scene/World.h"
#include "engine/touch/Input.h"
#include "gameplay/Board.h"
#include "gameplay/BoxBase.h"
#include "gameplay/HitEffects.h"
#include "gameplay/HitLines.h"
#include "gameplay/LuckyItemManager.h"
#include "gameplay/NoteTimeline.h"
#include "gameplay/SongExit.h"
#include "gameplay/Tally.h"
#include "gameplay/TapAreaGroupButton.h"
#include "gameplay/stagecraft/OnTapSprite.h"
#include "hud/GameUI.h"
#include "hud/HealthBar.h"
#include "stage/DataEventHandler.h"
#include "stage/MapData.h"
#include "stage/StageCamera.h"
#include "stage/StageShows.h"
#include "stage/TimeMusicTrigger.h"
#include "state/ActiveBoosts.h"
#include "state/GameStatic.h"
#include "state/LevelController.h"
#include "state/PlayMode.h"
#include "state/PlayerStats.h"
#include "tuning/GameConstants.h"
#include "ui/SceneLoading.h"

REGISTER_TYPE(GameController);

static constexpr float COUNT_IN_SECONDS = 3;       // GameUI's figures take 2.5 of them
static constexpr float TEST_BOTTOM_LINE = -2.85f;  // notes leave before they can be missed

void GameController::OnWake() {
  SceneController::OnWake();
  THIS = this;
  SceneObject& scene = Object();
  musicController = scene.Get<MusicController>();
  stageCamera = scene.Get<StageCamera>();
  stageShows = scene.Get<StageShows>();
  timeline = scene.Get<NoteTimeline>();
  lines = scene.Get<HitLines>();
  effects = scene.Get<HitEffects>();
  tally = scene.Get<Tally>();
  songExit = scene.Get<SongExit>();
  gameUI = scene.GetBelow<GameUI>();
  if (gameUI) healthBar = gameUI->healthBar;
  if (LevelController::ins) LevelController::ins->onJump.Add(this, &GameController::ReloadScene);
}

void GameController::OnStart() {
  if (GameConstants::IS_TEST_MODE && !timeline->boards.empty())
    timeline->boards.front()->bottom1Transform->position.y = TEST_BOTTOM_LINE;
  AudioManager2::Instance()->StopBGM();  // before the stage can begin its story, which has a music of its own
  Begin(LevelController::ins->GetCurrentSong());
  tally->onTally.Add(gameUI.get(), &GameUI::UpdateScoreInfo);
  gameUI->onPause.Add(this, &GameController::PauseGame);
  gameUI->onResume.Add(this, &GameController::ResumeGame);
  gameUI->onRevival.Add(this, &GameController::Revival);
  gameUI->onGivenUp.Add(this, &GameController::gameOver);
  songExit->onLeave.Add(this, [this] { ChangeState(GameState::PRE_GAME_OVER); });
  gameUI->UpdateScoreInfo();
  AnalyticsEvents::Instance().GameEvents.OnProgressionStart(PlayMode::ProgressionName());
}

// For every new play of a song.
void GameController::ResetGameState() {
  timeline->Reset();
  heldBoxes.clear();
  tally->Reset();
  stageCamera->UnlockFocusCharacter();
  PlayerStats::IncreaseNumberTimePlaySong();
}

float GameController::GetCurrentTimePlay() const { return musicController->GetCurrentTimePlay(); }

// Whenever a song ends or breaks off, buttons come where fingers are still singing.
void GameController::ChangeState(GameState state) {
  if (isPlaying() && state != GameState::PAUSE_TUTORIAL) engine->input.LetFingersRest();
  const bool isChange = std::exchange(gameState, state) != state;
  musicController->isSongRunning = isPlaying();
  if (isChange) onGameState.Raise(state);
}

// --- the start -------------------------------------------------------------------------------------------------------

void GameController::ReadyToPlay() {
  AudioManager2::Instance()->StopBGM();
  isReadyToPlay = true;
  startGame(1);
  if (musicController->isMusicComing) Run(WaitForMusic());
}

// Mostly it is there within some frames. Whoever waits longer sees that something is on its way.
Routine GameController::WaitForMusic() {
  co_await Seconds(0.5);
  if (!musicController->isMusicComing) co_return;
  SceneLoading::Instance()->StartLoadingOverScreen();
  co_await Until([this] { return !musicController->isMusicComing; });
  SceneLoading::Instance()->EndLoading();
}

// The stage and the music become ready in either order, and both ask for the start. The first start of all counts.
void GameController::startGame(int kind) {
  const bool isFirst = kind == 1;
  if (!isReadyToPlay || !musicController->CanStartGame() || gameState == GameState::PAUSE) return;
  if (isFirst && isGameStarted) return;
  isGameStarted = true;
  if (isFirst) musicController->SetCanGenerateNextNote(true);
  musicController->RunUp(timeline->timeMoving);  // for the notes that are heard first
  BeginCountIn(false);
}

// There is never more than one.
void GameController::BeginCountIn(bool isPause) {
  ChangeState(GameState::PREPARING);
  countIn.Stop();
  countIn = Run(CountInRoutine(isPause));
}

// No song runs behind an advertisement.
static Until AdvertisementIsOver() {
  return Until([] { return !FullScreenAd::IsShown(); });
}

Routine GameController::CountInRoutine(bool isPause) {
  co_await EndOfFrame();
  co_await AdvertisementIsOver();
  gameUI->StartGameCount();
  stageCamera->ZoomAtStart();
  co_await Seconds(isPause ? COUNT_IN_SECONDS : std::abs(COUNT_IN_SECONDS - timeline->timeMoving));
  gameUI->EndAnimation();
  musicController->PlayMusic();
  ChangeState(GameState::PLAYING);
  UseLuckyStarBoost();
}

void GameController::UseLuckyStarBoost() {
  if (LuckyItemManager::ins && LevelController::ins->CanBeLost() && std::exchange(ActiveBoosts::isLuckyStarActive, false))
    LuckyItemManager::ins->GenerateLuckyItem(LuckyItemType::LuckyStarItemBoost);
}

// --- each frame ------------------------------------------------------------------------------------------------------

void GameController::OnUpdate() {
  const bool isSteered = timeline->boards.empty() || timeline->isForOneFinger;  // which may have come down anywhere
  const bool isHeldBack = !isSteered && OnTapSprite::HoldsBackNotes();
  if (engine->isDevelopment) HandleDevelopmentKeys();
  if (stageCamera->baseCameraSize > 0) FollowWindow();  // as soon as the stage stands, also in a pause
  if (isPlaying()) {
    timeline->Generate();
    timeline->MoveBoxes();
    if (musicController->CheckEndSong()) EndSong();
    stageCamera->LookAround();
  }
  if (!isPlaying() && gameState != GameState::PAUSE_TUTORIAL) return;
  PlaceLaneKeys();
  if (!isHeldBack) HandleTouch();
  ShowChordButtons();
  stageCamera->FollowFocusObject();
}

// Keys that are fingers on the lanes, wherever those are seen now. A second board has keys of its own; their order is that
// on the screen, though its own is the other way round for whoever sits opposite.
void GameController::PlaceLaneKeys() const {
  const std::vector<Ref<Board>>& boards = timeline->boards;
  constexpr const char* KEYS[2][4] = {{"D", "F", "J", "K"}, {"Left", "Down", "Up", "Right"}};
  for (size_t i = 0; i < boards.size(); ++i)
    for (int lane = 0; lane < 4; ++lane) {
      const float y = timeline->isTwoBoppelMode ? boards[i]->LineY() : lines->tTapArea->WorldPosition().y;
      engine->input.laneKeys[KEYS[i][lane]] = Camera::Main()->ToScreen({boards.front()->LaneX(lane), y, 0});
    }
}

void GameController::ShowChordButtons() const {
  if (!TapAreaGroupButton::ins) return;
  constexpr float FIRST_SEEN = 3.9f, LAST_SEEN = -0.1f;  // world units before the line
  bool left = false, right = false;
  for (const BoxBase* box : timeline->BoxesOnTheirWay()) {
    const float ahead = box->board->Ahead(*box);
    if (box->relationshipBox && ahead < FIRST_SEEN && ahead > LAST_SEEN) (box->lane < 2 ? left : right) = true;
  }
  TapAreaGroupButton::ins->Object().position.y = lines->tTapArea->position.y;
  TapAreaGroupButton::ins->SetGroupLeftActive(left);
  TapAreaGroupButton::ins->SetGroupRightActive(right);
}

void GameController::HandleDevelopmentKeys() {
  if (!engine->input.IsHeld("Left Ctrl")) return;
  const std::map<std::string, std::function<void()>> keys = {
      {"P", [this] { isPlaying() ? PauseGame() : ResumeGame(); }},
      {"N", [this] { songExit->NextLevel(); }},
      {"Right", [this] { songExit->NextLevel(); }},
      {"Left", [this] { songExit->PreviousLevel(); }},
      {"R", [this] { ReloadScene(); }},
      {"S",
       [this] {
         LevelController::ins->SwapSides();
         mapData->SwapCharacter();
       }},
      {"E", [this] { EndSong(); }},
      {"D", [this] { timeline->opNoteSameWithPlayer = !timeline->opNoteSameWithPlayer; }},
      {"B", [] { AdsManager::showBannerView(true); }}};
  for (const auto& [key, act] : keys)
    if (engine->input.WasPressed(key)) return act();
}

// --- pauses ----------------------------------------------------------------------------------------------------------

void GameController::PauseGame() {
  isPausedByBackground = false;  // whoever pauses while the song waits to go on comes back to that pause
  const bool isLesson = gameState == GameState::PAUSE_TUTORIAL;
  if (!isPlaying() && gameState != GameState::PREPARING && !isLesson) return;
  isHeldByTutorial = isLesson;
  countIn.Stop();
  musicController->PauseMusic();
  ChangeState(GameState::PAUSE);
}

void GameController::ResumeGame() {
  if (gameState != GameState::PAUSE) return;
  if (std::exchange(isHeldByTutorial, false)) {
    ChangeState(GameState::PAUSE_TUTORIAL);
  } else if (isGameStarted) {
    BeginCountIn(timeline->PlayElapsedTime() > 0.01f);  // notes are on their way
  } else {
    ChangeState(GameState::PREPARING);
    startGame(1);
  }
  AdsManager::hideBannerView(false);
}

void GameController::PauseTutorial() {
  if (!isPlaying()) return;
  musicController->PauseMusic();
  ChangeState(GameState::PAUSE_TUTORIAL);
}

// The player's own pause outlasts the tutorial's.
void GameController::ResumeTutorial() {
  isHeldByTutorial = false;
  if (gameState != GameState::PAUSE_TUTORIAL) return;
  musicController->PlayMusic();
  ChangeState(GameState::PLAYING);
}

// Whoever had paused before leaving the game comes back to that pause.
void GameController::OnPause(bool paused) {
  if (GameStatic::ins->currentScreen != GameStatic::ScreenKind::GAME_SCREEN) return;
  if (paused && gameState != GameState::PAUSE) {
    PauseGame();
    isPausedByBackground = true;
  } else if (!paused && isPausedByBackground) {
    Run(ComeBackRoutine());
  }
}

// An advertisement may greet whoever comes back, and is there within a frame. The song waits for its end.
Routine GameController::ComeBackRoutine() {
  co_await NextFrame();
  co_await AdvertisementIsOver();
  if (std::exchange(isPausedByBackground, false)) ResumeGame();
}

void GameController::OnDestroy() {
  if (LevelController::ins) LevelController::ins->onJump.Remove(this, &GameController::ReloadScene);
  engine->clock.scale = 1;
  engine->input.laneKeys.clear();
  if (musicController) musicController->Dispose();
}

// --- another time, another speed -------------------------------------------------------------------------------------

// What lies before the new time is over; what comes after it appears within the next frames.
void GameController::SkipTime(float seconds) {
  const float time = GetCurrentTimePlay() + seconds;
  musicController->SetTimePlayMusic(time);
  timeline->TakeBack();
  timeline->MoveBoxes();
  musicController->SkipNoteToTime(time);
  for (TimeMusicTrigger* trigger : engine->world.FindAll<TimeMusicTrigger>()) trigger->SkipAll(time);
  if (DataEventHandler::ins) DataEventHandler::ins->SkipEventToTime(time);
}

bool GameController::changeGameSpeed(float scale) {
  if (!(scale > 0) || scale == gameSpeed) return false;
  engine->clock.scale = gameSpeed = scale;
  musicController->musicPlayer->ChangePlaybackSpeed(scale);
  return true;
}

void GameController::ReloadScene() {
  AudioManager2::Instance()->StopBGM();
  engine->scenes.Load(LevelController::GetSceneGameName());
}

void GameController::Describe(Type<GameController>& type) {
  type.Base<SceneController>().Field("mapData", &GameController::mapData).Action("PauseGame", &GameController::PauseGame);
}
