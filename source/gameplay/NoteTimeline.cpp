// Notes travel to the hit line, and fingers find them there.
#include "gameplay/NoteTimeline.h"

#include <algorithm>
#include <cmath>

#include "audio/MusicController.h"
#include "engine/motion/Tween.h"
#include "gameplay/Board.h"
#include "gameplay/BoxBase.h"
#include "tuning/GameConstants.h"
#include "ui/SettingController.h"

REGISTER_TYPE(NoteTimeline);

static MusicController& Music() { return *MusicController::ins; }

float NoteTimeline::GetNoteDelay() {
  return GameConstants::MUSIC_PLAY_DELAY + GameConstants::DEFAULT_TIME_OFFSET + SettingController::timeNoteDelay / 1000;
}

float NoteTimeline::TimeOnLine(const BoxBase& box) { return box.noteStartTime + GetNoteDelay(); }

float NoteTimeline::PlayElapsedTime() const { return Music().GetCurrentTimePlay() + timeMoving; }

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
  for (const Ref<Board>& board : boards) board->MoveTo(boxSpeed * Music().GetCurrentTimePlay());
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
  for (const Ref<Board>& board : boards) {
    board->ComputeDistanceMoving();
    distanceMoving = std::max(distanceMoving, board->distanceMoving);
  }
  Log::Info("distanceMoving :: {}", distanceMoving);
}

void NoteTimeline::ChangeSpeed(float speed) {
  boxSpeed = Music().boxSpeed = speed;
  timeMoving = distanceMoving / speed;
  RealignBoxesToTime();
}

// It ends a change that is still under way.
void NoteTimeline::ChangeScrollSpeed(float factor, float seconds) {
  if (factor <= 0) return Log::Error("notes can't move {} times as fast", factor);
  KillTweens(*this);
  const float newSpeed = factor * boxSpeed;
  if (seconds <= 0) return ChangeSpeed(newSpeed);
  TweenFloat(
      *this, [this] { return boxSpeed; }, [this](float speed) { ChangeSpeed(speed); }, newSpeed, seconds)
      .SetEase(Ease::LINEAR);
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
  for (const Ref<Board>& board : boards) board->lanes = {};
  generatedNoteCount = 0;
  lastPlayerNoteEnd = NEVER;
  customScanTime = 0;
}

// --- under a finger --------------------------------------------------------------------------------------------------

// How far a note reaches back from its head. Ahead it reaches half a unit.
static float LengthOf(const BoxBase& box) {
  const float half = GameConstants::BASE_BOX_SIZE / 2;
  return std::max(half, box.sizeY - half);
}

Board& NoteTimeline::BoardAt(glm::vec2 point) const {
  return isTwoBoppelMode && point.y >= 0 ? *boards.at(1) : *boards.front();
}

// Above the middle is the stage. But rising notes pass the line near to it, and whoever is late touches them where they are.
bool NoteTimeline::IsPressLine(glm::vec2 point) const {
  const auto isSeenHere = [&](const BoxBase* box) {
    const float way = std::abs(box->Object().WorldPosition().y - point.y);
    const bool isRising = box->board->isNoteDownToUp;
    return isRising && !box->isTouched && way <= GameConstants::BASE_BOX_SIZE && IsTouchOnBoxWide(point, *box);
  };
  return isTwoBoppelMode || point.y <= 0 || std::ranges::any_of(BoxesOnTheirWay(), isSeenHere);
}

// Those on the hit line in this lane: the earliest first, unless a note wants to be touched before others. What counts is
// where the notes are, and not how high the finger is.
std::vector<BoxBase*> NoteTimeline::getBoxTouched(glm::vec2 point, bool holding) const {
  const std::vector<BoxBase*> candidates = BoxesOnTheirWay();
  std::vector<BoxBase*> found;
  for (BoxBase* box : candidates)
    if (IsTouchOnBox(point, *box, holding)) found.push_back(box);
  if (found.empty() && !holding)
    for (BoxBase* box : candidates)
      if (!box->isTouched && !box->isMustTouchExactly && IsTouchOnBoxWide(point, *box)) found.push_back(box);
  std::ranges::sort(found, [](const BoxBase* a, const BoxBase* b) {
    if (a->priorityCheckTouch != b->priorityCheckTouch) return a->priorityCheckTouch < b->priorityCheckTouch;
    return a->board->Ahead(*a) < b->board->Ahead(*b);
  });
  return found;
}

// A thumb that came down on the edge of a lane, or rocks a little, still holds what it has hit.
bool NoteTimeline::IsTouchOnBox(glm::vec2 point, const BoxBase& box, bool holding) const {
  if (!box.IsSungByPerson() || &BoardAt(point) != box.board || (holding ? !box.canTouchLong : box.isTouched)) return false;
  const float reach = BoxBase::SIZE_X + (holding ? BoxBase::EXTRA_X : 0);
  if (std::abs(point.x - box.Object().position.x) > reach) return false;
  const float ahead = box.board->Ahead(box);
  const bool hasCome = holding || ahead <= GameConstants::BASE_BOX_SIZE / 2;  // a finger that was early holds it as well
  return hasCome && ahead >= -LengthOf(box);
}

bool NoteTimeline::IsTouchOnBoxWide(glm::vec2 point, const BoxBase& box) const {
  if (!box.IsSungByPerson() || &BoardAt(point) != box.board) return false;
  if (std::abs(point.x - box.Object().position.x) > BoxBase::SIZE_X + BoxBase::EXTRA_X) return false;
  const float margin = GameConstants::TOUCH_LINE_TOLERANCE * GetCappedSpeedRate();
  const float ahead = box.board->Ahead(box);
  return ahead <= margin && ahead >= -LengthOf(box) - (box.IsLongNote() ? 0 : margin);
}

bool NoteTimeline::IsBoxPassTouchArea(const BoxBase& box) const {
  const float margin = GameConstants::TOUCH_LINE_TOLERANCE * GetCappedSpeedRate();
  return box.board->Ahead(box) + LengthOf(box) + margin < 0;
}

// Small hands tap with two fingers side by side, and let go of a long note for a moment.
bool NoteTimeline::IsOnHitNote(glm::vec2 point) const {
  return std::ranges::any_of(BoxesOnTheirWay(),
                             [&](const BoxBase* box) { return box->isTouched && IsTouchOnBoxWide(point, *box); });
}

// Whoever has just missed a note and taps too late is not punished twice.
bool NoteTimeline::HasBoxMissPress(const Board& board) const {
  for (const BoxBase* box : BoxesOnTheirWay()) {
    if (!box->IsSungByPerson() || box->board != &board || box->isTouched || !IsBoxPassTouchArea(*box)) continue;
    Log::Info("have box miss press {}", box->Object().name);
    return true;
  }
  return false;
}

void NoteTimeline::Describe(Type<NoteTimeline>& type) {
  type.Field("boards", &NoteTimeline::boards)
      .Field("boxSquareTemplate", &NoteTimeline::boxSquareTemplate)
      .Field("boxSquareLongTemplate", &NoteTimeline::boxSquareLongTemplate)
      .Field("isTwoBoppelMode", &NoteTimeline::isTwoBoppelMode)
      .Field("opNoteSameWithPlayer", &NoteTimeline::opNoteSameWithPlayer)
      .Field("isForOneFinger", &NoteTimeline::isForOneFinger)
      .Action("ToggleTestGroupNoteStatus", &NoteTimeline::ToggleTestGroupNoteStatus);
}
