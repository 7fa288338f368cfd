// Notes travel to the hit line.
#include <algorithm>
#include <cmath>

#include "ads/AdsManager.h"
#include "audio/MusicController.h"
#include "engine/Engine.h"
#include "engine/scene/World.h"
#include "engine/touch/Input.h"
#include "gameplay/ActiveBoosts.h"
#include "gameplay/GameController.h"
#include "hud/GameUI.h"
#include "hud/TapAreaGroupButton.h"
#include "stage/DataEventHandler.h"
#include "stage/StageCamera.h"
#include "stage/TimeMusicTrigger.h"
#include "state/LevelController.h"
#include "tuning/GameConstants.h"
#include "ui/SettingController.h"

void GameController::OnUpdate() {
  if (engine->isDevelopment) HandleDevelopmentKeys();
  if (isPlaying()) {
    FollowWindow();
    LevelController::ins->customSongData ? CustomGenerateNote() : GenerateNote();
    MoveBoxes();
    if (musicController->CheckEndSong()) EndSong();
    stageCamera->LookAround();
  }
  if (!isPlaying() && gameState != GameState::PAUSE_TUTORIAL) return;
  if (canTouchedNote) HandleTouch();
  CheckAndUpdateTapAreaButtonGroup();
  stageCamera->FollowFocusObject();
}

void GameController::HandleDevelopmentKeys() {
  if (!engine->input.IsHeld("Left Ctrl")) return;
  const std::map<std::string, std::function<void()>> keys = {
      {"P", [this] { isPlaying() ? PauseGame() : ResumeGame(); }},
      {"N", [this] { NextLevel(); }},
      {"Right", [this] { NextLevel(); }},
      {"Left", [this] { PreviousLevel(); }},
      {"R", [this] { StartLoadNextLevel(), Run(ReloadWithAdRoutine()); }},
      {"S", [this] { DebugSwapCharacter(); }},
      {"E", [this] { EndSong(); }},
      {"D", [this] { opNoteSameWithPlayer = !opNoteSameWithPlayer; }},
      {"B", [] { AdsManager::showBannerView(true); }}};
  for (const auto& [key, act] : keys)
    if (engine->input.WasPressed(key)) return act();
}

// --- movement --------------------------------------------------------------------------------------------------------

float GameController::TimeOnLine(const BoxBase& box) {
  return box.noteStartTime + GameConstants::MUSIC_PLAY_DELAY + GameConstants::DEFAULT_TIME_OFFSET +
         SettingController::timeNoteDelay / 1000;
}

void GameController::Place(BoxBase& box) {
  box.Object().position.y = box.board->PlacementHeight(TimeOnLine(box) * boxSpeed);
}

void GameController::MoveBoxes() {
  for (const Ref<Board>& board : boards) board->MoveTo(boxSpeed * GetCurrentTimePlay());
}

// Notes that are held stay where they are seen.
void GameController::RealignBoxesToTime() {
  const std::vector<BoxBase*> boxes = BoxesOnTheirWay();
  std::vector<glm::vec3> places;
  for (const BoxBase* box : boxes) places.push_back(box->Object().WorldPosition());
  MoveBoxes();
  for (size_t i = 0; i < boxes.size(); ++i)
    boxes[i]->isTouched ? boxes[i]->Object().SetWorldPosition(places[i]) : Place(*boxes[i]);
}

void GameController::ComputeDistanceMoving() {
  distanceMoving = 0;
  for (const Ref<Board>& board : boards) {
    board->ComputeDistanceMoving();
    distanceMoving = std::max(distanceMoving, board->distanceMoving);
  }
  Log::Info("distanceMoving :: {}", distanceMoving);
}

void GameController::resetSpeed() {
  const LevelController& session = *LevelController::ins;
  float multiple = session.GetCurrentSong()->GetSpeedMultiple(session.gameDifficultMode);
  if (!(multiple > 0)) {
    Log::Error("the song {} has notes that move {} times as fast", songID, multiple);
    multiple = 1;
  }
  const float speed = (baseBoxSpeed + musicController->levelData->speedOffset) * multiple * ActiveBoosts::GetSpeedFactor();
  ChangeSpeed(speed > 0 ? speed : baseBoxSpeed);
  gameUI->UpdateScoreInfo();  // which names the speed
  Log::Info("resetSpeed :: {} - timeMoving :: {} - distanceMoving :: {}--- speed multiple : {}", boxSpeed, timeMoving,
            distanceMoving, multiple);
}

void GameController::ChangeSpeed(float speed) {
  boxSpeed = musicController->boxSpeed = speed;
  timeMoving = distanceMoving / speed;
  RealignBoxesToTime();
}

bool GameController::changeGameSpeed(float scale) {
  if (!(scale > 0) || scale == gameSpeed) return false;
  engine->clock.scale = gameSpeed = scale;
  musicController->musicPlayer->ChangePlaybackSpeed(scale);
  return true;
}

float GameController::GetCappedSpeedRate() const { return std::min(GameConstants::MAX_SPEED_RATE, GetSpeedRate()); }

// What lies before the new time is over; what comes after it appears within the next frames.
void GameController::SkipTime(float seconds) {
  const float time = GetCurrentTimePlay() + seconds;
  musicController->SetTimePlayMusic(time);
  for (BoxBase* box : BoxesOnTheirWay()) box->touchEnd();
  for (SceneObjectPool* pool : {&boxSquarePool, &boxSquareLongPool}) pool->ReturnAll();
  for (auto& [original, pool] : specialBoxPoolHash) pool.ReturnAll();
  MoveBoxes();
  musicController->SkipNoteToTime(time);
  for (TimeMusicTrigger* trigger : engine->world.FindAll<TimeMusicTrigger>()) trigger->SkipAll(time);
  if (DataEventHandler::ins) DataEventHandler::ins->SkipEventToTime(time);
}

void GameController::ResetBoxPools(bool destroy) {
  const auto reset = [destroy](SceneObjectPool& pool) { destroy ? pool.DestroyAll() : pool.ReturnAll(); };
  reset(boxSquarePool);
  reset(boxSquareLongPool);
  for (auto& [original, pool] : specialBoxPoolHash) reset(pool);
  generatedNoteCount = 0;
  heldBoxes.clear();
  lanes = {};
  lastPlayerNoteEnd = NEVER;
  customSong = {};
}

// --- buttons for chords ----------------------------------------------------------------------------------------------

void GameController::CheckAndUpdateTapAreaButtonGroup() {
  if (!TapAreaGroupButton::ins) return;
  bool left = false, right = false;
  for (const BoxBase* box : BoxesOnTheirWay()) {
    const float y = box->Object().WorldPosition().y;
    if (box->relationshipBox && y < 1 && y > -3) (box->lane < 2 ? left : right) = true;
  }
  TapAreaGroupButton::ins->SetGroupLeftActive(left);
  TapAreaGroupButton::ins->SetGroupRightActive(right);
}
