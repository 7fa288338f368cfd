// Moves the notes, and finds those that are touched.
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

float NoteTimeline::SpawnTime() const { return Music().GetCurrentTimePlay() + timeMoving; }

std::vector<BoxBase*> NoteTimeline::ActiveBoxes() const {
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
  for (const Ref<Board>& board : boards) board->ScrollTo(boxSpeed * Music().GetCurrentTimePlay());
}

// Moves the notes to their places after a change of speed or delay. Notes that are being held keep their place on the
// screen.
void NoteTimeline::RealignBoxesToTime() {
  const std::vector<BoxBase*> boxes = ActiveBoxes();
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

// Changes the speed of the notes, and replaces a change that is still running.
void NoteTimeline::ChangeScrollSpeed(float factor, float seconds) {
  if (factor <= 0) return Log::Error("the speed of the notes can't be multiplied by {}", factor);
  KillTweens(*this);
  const float newSpeed = factor * boxSpeed;
  if (seconds <= 0) return ChangeSpeed(newSpeed);
  TweenFloat(
      *this, [this] { return boxSpeed; }, [this](float speed) { ChangeSpeed(speed); }, newSpeed, seconds)
      .SetEase(Ease::LINEAR);
}

float NoteTimeline::GetCappedSpeedRate() const { return std::min(GameConstants::MAX_SPEED_RATE, GetSpeedRate()); }

// --- removal ---------------------------------------------------------------------------------------------------------

void NoteTimeline::RemoveAllNotes() {
  for (BoxBase* box : ActiveBoxes()) box->touchEnd();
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

// --- touches ---------------------------------------------------------------------------------------------------------

// Returns how far past the hit line a note can still be touched, in world units. Callers may add a tolerance.
static float ReachPastLine(const BoxBase& box) {
  const float half = GameConstants::BASE_BOX_SIZE / 2;
  return std::max(half, box.sizeY - half);
}

Board& NoteTimeline::BoardAt(glm::vec2 point) const {
  return isTwoBoppelMode && point.y >= 0 ? *boards.at(1) : *boards.front();
}

// Returns true if a touch at this point is meant for notes, and false if it is meant for the stage. In a duel, all touches
// are meant for notes. In other modes, only touches in the lower half of the screen and touches on a rising note near its
// hit line are meant for notes.
bool NoteTimeline::IsPressLine(glm::vec2 point) const {
  const auto isSeenHere = [&](const BoxBase* box) {
    const float way = std::abs(box->Object().WorldPosition().y - point.y);
    const bool isRising = box->board->isNoteDownToUp;
    return isRising && !box->isTouched && way <= GameConstants::BASE_BOX_SIZE && IsTouchOnBoxWide(point, *box);
  };
  return isTwoBoppelMode || point.y <= 0 || std::ranges::any_of(ActiveBoxes(), isSeenHere);
}

// Finds the notes that a finger touches: those on the hit line in its lane. The finger's height doesn't matter. The notes
// are sorted by priorityCheckTouch, then by time.
std::vector<BoxBase*> NoteTimeline::getBoxTouched(glm::vec2 point, bool holding) const {
  const std::vector<BoxBase*> candidates = ActiveBoxes();
  std::vector<BoxBase*> found;
  for (BoxBase* box : candidates)
    if (IsTouchOnBox(point, *box, holding)) found.push_back(box);
  if (found.empty() && !holding)
    for (BoxBase* box : candidates)
      if (!box->isTouched && !box->isMustTouchExactly && IsTouchOnBoxWide(point, *box)) found.push_back(box);
  std::ranges::sort(found, [](const BoxBase* a, const BoxBase* b) {
    if (a->priorityCheckTouch != b->priorityCheckTouch) return a->priorityCheckTouch < b->priorityCheckTouch;
    return a->board->DistanceToLine(*a) < b->board->DistanceToLine(*b);
  });
  return found;
}

// Tells whether a finger touches a note. Notes that are already held have a wider range, so that a thumb at the edge of a
// lane doesn't lose them.
bool NoteTimeline::IsTouchOnBox(glm::vec2 point, const BoxBase& box, bool holding) const {
  if (!box.IsPlayedByPerson() || &BoardAt(point) != box.board || (holding ? !box.canTouchLong : box.isTouched)) return false;
  const float reach = BoxBase::SIZE_X + (holding ? BoxBase::EXTRA_X : 0);
  if (std::abs(point.x - box.Object().position.x) > reach) return false;
  const float ahead = box.board->DistanceToLine(box);
  const bool hasCome = holding || ahead <= GameConstants::BASE_BOX_SIZE / 2;  // a note can be hit and held a little early
  return hasCome && ahead >= -ReachPastLine(box);
}

bool NoteTimeline::IsTouchOnBoxWide(glm::vec2 point, const BoxBase& box) const {
  if (!box.IsPlayedByPerson() || &BoardAt(point) != box.board) return false;
  if (std::abs(point.x - box.Object().position.x) > BoxBase::SIZE_X + BoxBase::EXTRA_X) return false;
  const float margin = GameConstants::TOUCH_LINE_TOLERANCE * GetCappedSpeedRate();
  const float ahead = box.board->DistanceToLine(box);
  return ahead <= margin && ahead >= -ReachPastLine(box) - (box.IsLongNote() ? 0 : margin);
}

bool NoteTimeline::IsBoxPassTouchArea(const BoxBase& box) const {
  const float margin = GameConstants::TOUCH_LINE_TOLERANCE * GetCappedSpeedRate();
  return box.board->DistanceToLine(box) + ReachPastLine(box) + margin < 0;
}

// True for a tap on a note that has already been hit. Children tap with two fingers side by side, or release a long note and
// press it again. Such taps must not count as misses.
bool NoteTimeline::IsOnHitNote(glm::vec2 point) const {
  return std::ranges::any_of(ActiveBoxes(),
                             [&](const BoxBase* box) { return box->isTouched && IsTouchOnBoxWide(point, *box); });
}

// True while a missed note is still on the board. A tap that comes just too late for that note must not count as a second
// miss.
bool NoteTimeline::HasBoxMissPress(const Board& board) const {
  for (const BoxBase* box : ActiveBoxes()) {
    if (!box->IsPlayedByPerson() || box->board != &board || box->isTouched || !IsBoxPassTouchArea(*box)) continue;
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
