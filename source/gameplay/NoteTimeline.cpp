// Notes travel to the hit line.
#include "gameplay/NoteTimeline.h"

#include <algorithm>

#include "audio/MusicController.h"
#include "gameplay/Board.h"
#include "gameplay/BoxBase.h"
#include "gameplay/GameController.h"
#include "tuning/GameConstants.h"
#include "ui/SettingController.h"

float NoteTimeline::TimeOnLine(const BoxBase& box) {
  return box.noteStartTime + GameConstants::MUSIC_PLAY_DELAY + GameConstants::DEFAULT_TIME_OFFSET +
         SettingController::timeNoteDelay / 1000;
}

float NoteTimeline::PlayElapsedTime() const { return game.GetCurrentTimePlay() + timeMoving; }

std::vector<BoxBase*> NoteTimeline::BoxesOnTheirWay() const {
  std::vector<BoxBase*> boxes;
  const auto add = [&boxes](const SceneObjectPool& pool) {
    for (const Ref<SceneObject>& object : pool.listInUse)
      if (object) boxes.push_back(&object->Need<BoxBase>());
  };
  add(boxSquarePool);
  for (const auto& [original, pool] : specialBoxPoolHash) add(pool);
  add(boxSquareLongPool);
  return boxes;
}

// --- movement --------------------------------------------------------------------------------------------------------

void NoteTimeline::Place(BoxBase& box) const {
  box.Object().position.y = box.board->PlacementHeight(TimeOnLine(box) * boxSpeed);
}

void NoteTimeline::MoveBoxes() {
  for (const Ref<Board>& board : game.boards) board->MoveTo(boxSpeed * game.GetCurrentTimePlay());
}

// After a change of speed. Notes that are held stay where they are seen.
void NoteTimeline::RealignBoxesToTime() {
  const std::vector<BoxBase*> boxes = BoxesOnTheirWay();
  std::vector<glm::vec3> places;
  for (const BoxBase* box : boxes) places.push_back(box->Object().WorldPosition());
  MoveBoxes();
  for (size_t i = 0; i < boxes.size(); ++i)
    boxes[i]->isTouched ? boxes[i]->Object().SetWorldPosition(places[i]) : Place(*boxes[i]);
}

void NoteTimeline::ComputeDistanceMoving() {
  distanceMoving = 0;
  for (const Ref<Board>& board : game.boards) {
    board->ComputeDistanceMoving();
    distanceMoving = std::max(distanceMoving, board->distanceMoving);
  }
  Log::Info("distanceMoving :: {}", distanceMoving);
}

void NoteTimeline::ChangeSpeed(float speed) {
  boxSpeed = game.musicController->boxSpeed = speed;
  timeMoving = distanceMoving / speed;
  RealignBoxesToTime();
}

float NoteTimeline::GetCappedSpeedRate() const { return std::min(GameConstants::MAX_SPEED_RATE, GetSpeedRate()); }

// --- gone ------------------------------------------------------------------------------------------------------------

void NoteTimeline::TakeBack() {
  for (BoxBase* box : BoxesOnTheirWay()) box->touchEnd();
  for (SceneObjectPool* pool : {&boxSquarePool, &boxSquareLongPool}) pool->ReturnAll();
  for (auto& [original, pool] : specialBoxPoolHash) pool.ReturnAll();
}

void NoteTimeline::Reset() {
  for (SceneObjectPool* pool : {&boxSquarePool, &boxSquareLongPool}) pool->DestroyAll();
  for (auto& [original, pool] : specialBoxPoolHash) pool.DestroyAll();
  for (const Ref<Board>& board : game.boards) board->lanes = {};
  generatedNoteCount = 0;
  lastPlayerNoteEnd = NEVER;
  customScanTime = 0;
}
