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

static constexpr float COUNT_IN_SECONDS = 3;       // the countdown on the screen takes 2.5 of these 3 seconds
static constexpr float TEST_BOTTOM_LINE = -2.85f;  // y at which IS_TEST_MODE removes notes, before they count as missed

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
  AudioManager2::Instance()->StopBGM();  // must come before Begin, because the stage's intro may start its own music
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

// Called for each new play of a song, but not after a revival.
void GameController::ResetGameState() {
  timeline->Reset();
  heldBoxes.clear();
  tally->Reset();
  stageCamera->UnlockFocusCharacter();
  PlayerStats::IncreaseNumberTimePlaySong();
}

float GameController::GetCurrentTimePlay() const { return musicController->GetCurrentTimePlay(); }

// Changes the state of the game. When the notes stop, a button may appear under a finger that is still playing, so buttons
// ignore touches for half a second.
void GameController::ChangeState(GameState state) {
  if (isPlaying() && state != GameState::PAUSE_TUTORIAL) engine->input.IgnoreTapsBriefly();
  const bool isChange = std::exchange(gameState, state) != state;
  musicController->isSongRunning = isPlaying();
  if (isChange) onGameState.Raise(state);
}

// --- the start -------------------------------------------------------------------------------------------------------

void GameController::ReadyToPlay() {
  AudioManager2::Instance()->StopBGM();
  gameUI->EndAnimation();
  isReadyToPlay = true;
  startGame(1);
  if (musicController->isMusicLoading) Run(WaitForMusic());
}

// Shows the loading overlay if the music takes longer than half a second. Usually it loads within a few frames.
Routine GameController::WaitForMusic() {
  co_await Seconds(0.5);
  if (!musicController->isMusicLoading) co_return;
  SceneLoading::Instance()->StartLoadingOverScreen();
  co_await Until([this] { return !musicController->isMusicLoading; });
  SceneLoading::Instance()->EndLoading();
}

// Starts the count-in, unless the stage or the music isn't ready yet. In that case, startGame is called again later.
void GameController::startGame(int kind) {
  const bool isFirst = kind == 1;
  if (!isReadyToPlay || !musicController->CanStartGame() || gameState == GameState::PAUSE) return;
  if (isFirst && isGameStarted) return;
  isGameStarted = true;
  if (isFirst) {
    musicController->SetCanGenerateNextNote(true);
    musicController->RewindSilently(timeline->timeMoving);  // gives the first notes time to reach the hit line
  }
  BeginCountIn(false);
}

// Starts the count-in, and replaces one that is still running.
void GameController::BeginCountIn(bool isPause) {
  ChangeState(GameState::PREPARING);
  countIn.Stop();
  countIn = Run(CountInRoutine(isPause));
}

// Waits until no advertisement is shown, because a song must not run behind one.
static Until AdvertisementIsOver() {
  return Until([] { return !FullScreenAd::IsShown(); });
}

Routine GameController::CountInRoutine(bool isPause) {
  co_await EndOfFrame();
  co_await AdvertisementIsOver();
  gameUI->EndAnimation();  // after a revival, the display may still be hidden from the stage's animation for a lost song
  gameUI->StartGameCount();
  stageCamera->ZoomAtStart();
  co_await Seconds(isPause ? COUNT_IN_SECONDS : std::abs(COUNT_IN_SECONDS - timeline->timeMoving));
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
  // While a finger taps an object of the stage (OnTapSprite), touches must not hit notes. Modes that are steered with a
  // single finger are an exception, because that finger may come down anywhere.
  const bool isSteered = timeline->boards.empty() || timeline->isForOneFinger;
  const bool isHeldBack = !isSteered && OnTapSprite::BlocksNotes();
  if (engine->isDevelopment) HandleDevelopmentKeys();
  if (stageCamera->baseCameraSize > 0) FollowWindow();  // the size is 0 until the stage is set up
  if (isPlaying()) {
    timeline->SpawnDueNotes();
    timeline->MoveBoxes();
    if (musicController->CheckEndSong()) EndSong();
    stageCamera->TurnWhenIdle();
  }
  if (!isPlaying() && gameState != GameState::PAUSE_TUTORIAL) return;
  PlaceLaneKeys();
  if (!isHeldBack) HandleTouch();
  ShowChordButtons();
  stageCamera->FollowFocusObject();
}

// Tells the input where each lane is on the screen, so that pressing a lane's key acts like a touch on the lane. Both
// players' keys are ordered from left to right. In a duel, the upper board's lanes go from right to left, because its player
// sits opposite. So x is always taken from the lower board.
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
  // The buttons for a pair of notes are shown while the pair's distance to the hit line is between these values, in world
  // units.
  constexpr float FIRST_SEEN = 3.9f, LAST_SEEN = -0.1f;
  bool left = false, right = false;
  for (const BoxBase* box : timeline->ActiveBoxes()) {
    const float ahead = box->board->DistanceToLine(*box);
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
  isPausedByBackground = false;  // ReturnFromBackgroundRoutine must not end a pause that the player has started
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
    timeline->RealignBoxesToTime();               // the player may have changed the notes' delay during the pause
    BeginCountIn(timeline->SpawnTime() > 0.01f);  // passes true for isPause if notes have already appeared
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

// Ends the tutorial's pause. If the player has also paused the song, the song stays paused.
void GameController::ResumeTutorial() {
  isHeldByTutorial = false;
  if (gameState != GameState::PAUSE_TUTORIAL) return;
  musicController->PlayMusic();
  ChangeState(GameState::PLAYING);
}

// Pauses the song while the game is in the background. A song that was already paused stays paused afterwards.
void GameController::OnPause(bool paused) {
  if (GameStatic::ins->currentScreen != GameStatic::ScreenKind::GAME_SCREEN) return;
  if (paused && gameState != GameState::PAUSE) {
    PauseGame();
    isPausedByBackground = true;
  } else if (!paused && isPausedByBackground) {
    Run(ReturnFromBackgroundRoutine());
  }
}

// Continues the song when the player returns to the game. If an advertisement appears first, the song waits until it is
// closed.
Routine GameController::ReturnFromBackgroundRoutine() {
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

// --- seeking and speed -----------------------------------------------------------------------------------------------

// Jumps forward in the song. Removes all notes from the boards, and skips the notes, triggers and events before the new
// time.
void GameController::SkipTime(float seconds) {
  const float time = GetCurrentTimePlay() + seconds;
  musicController->SetTimePlayMusic(time);
  timeline->RemoveAllNotes();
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
