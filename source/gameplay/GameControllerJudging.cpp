// Fingers, and the notes under them.
#include <algorithm>
#include <cmath>

#include "audio/MusicController.h"
#include "engine/Engine.h"
#include "engine/draw/Camera.h"
#include "engine/touch/Input.h"
#include "gameplay/GameController.h"
#include "gameplay/LuckyItemManager.h"
#include "stage/StageCamera.h"
#include "tuning/GameConstants.h"

// How far from the hit line a first touch may be, at the normal speed of notes
static constexpr float PERFECT_RANGE = 0.5f, GOOD_RANGE = 0.75f, COOL_RANGE = 0.9f;

static constexpr float LATE_FINGER_SECONDS = 0.15f;

// How far a note reaches back from its head. Ahead it reaches half a unit.
static float LengthOf(const BoxBase& box) {
  const float half = GameConstants::BASE_BOX_SIZE / 2;
  return std::max(half, box.sizeY - half);
}

// Those of a duel lie between the boards, and whoever pauses has not missed a note. Elsewhere no button lies where notes are
// touched.
bool GameController::IsOnButton(const Touch& touch) const {
  return isTwoBoppelMode && !touch.onlyNotes && engine->input.IsOverInterface(touch.position);
}

void GameController::HandleTouch() {
  if (boards.empty()) return;
  std::vector<Ref<BoxBase>> held;
  for (const Touch& touch : engine->input.Touches()) {
    const glm::vec2 point = Camera::Main()->ToWorld(touch.position);
    if (touch.phase == Touch::Phase::BEGAN && IsOnButton(touch)) continue;
    if (touch.phase == Touch::Phase::BEGAN)
      FingerComesDown(point, held);
    else if (!touch.IsOver())
      FingerRests(point, held);
  }
  for (const Ref<BoxBase>& box : std::exchange(heldBoxes, held))
    if (box && std::ranges::find(held, box) == held.end()) ReleaseBox(*box);
}

// It touches one note, and the other one of a pair.
void GameController::FingerComesDown(glm::vec2 point, std::vector<Ref<BoxBase>>& held) {
  if (!IsPressLine(point.y)) return;
  const std::vector<BoxBase*> boxes = getBoxTouched(point, false);
  const bool isOnLine = !boxes.empty() && IsTouchOnBox(point, *boxes.front(), false);
  if (IsLateFingerOfPair(point) && !isOnLine) {
    GetPlayResult()->OnPressedLane(BoardAt(point).LaneAt(point.x));
    TouchLuckyItem(point);
    return;
  }
  if (!boxes.empty()) {
    BoxBase& box = *boxes.front();
    GetPlayResult()->OnPressedLane(box.lane);
    box.touchedBox();
    held.emplace_back(box);
    BoxBase* partner = box.relationshipBox.get();
    if (partner && !partner->isTouched && partner->isMustTouch) {
      partner->touchedBox();
      held.emplace_back(partner);
      Board::Lane& lane = partner->board->lanes[static_cast<size_t>(partner->lane)];
      lane.freeFingerUntil = GetCurrentTimePlay() + LATE_FINGER_SECONDS;
    }
  }
  if (TouchLuckyItem(point) || !held.empty()) return;
  const Board& board = BoardAt(point);
  const int lane = board.LaneAt(point.x);
  GetPlayResult()->OnPressedLane(lane);
  if (!HasBoxMissPress(board)) MissPressButton(lane, board);
}

// Two fingers never come down on a chord in the same moment. The first has taken both notes, and the second is right as
// well, unless the next note of its lane is on the line by now.
bool GameController::IsLateFingerOfPair(glm::vec2 point) {
  Board& board = BoardAt(point);
  Board::Lane& lane = board.lanes.at(static_cast<size_t>(board.LaneAt(point.x)));
  return GetCurrentTimePlay() < std::exchange(lane.freeFingerUntil, Board::Lane::NEVER);
}

void GameController::FingerRests(glm::vec2 point, std::vector<Ref<BoxBase>>& held) {
  for (BoxBase* box : getBoxTouched(point, true))
    for (BoxBase* one : {box, box->relationshipBox.get()}) {
      if (!one || !one->canTouchLong) continue;
      HoldBoxAtLine(*one);
      held.emplace_back(one);
    }
}

Board& GameController::BoardAt(glm::vec2 point) const {
  return isTwoBoppelMode && point.y >= 0 ? *boards.at(1) : *boards.front();
}

// Those on the hit line in this lane: the earliest first, unless a note wants to be touched before others. What counts is
// where the notes are, and not how high the finger is.
std::vector<BoxBase*> GameController::getBoxTouched(glm::vec2 point, bool holding) const {
  const std::vector<BoxBase*> candidates = timeline.BoxesOnTheirWay();
  std::vector<BoxBase*> found;
  for (BoxBase* box : candidates)
    if (IsTouchOnBox(point, *box, holding)) found.push_back(box);
  if (found.empty() && !holding)
    for (BoxBase* box : candidates)
      if (!box->isMustTouchExactly && IsTouchOnBoxWide(point, *box)) found.push_back(box);
  std::ranges::sort(found, [](const BoxBase* a, const BoxBase* b) {
    if (a->priorityCheckTouch != b->priorityCheckTouch) return a->priorityCheckTouch < b->priorityCheckTouch;
    return a->board->Ahead(*a) < b->board->Ahead(*b);
  });
  return found;
}

bool GameController::IsTouchOnBox(glm::vec2 point, const BoxBase& box, bool holding) const {
  if (!box.IsSungByPerson() || &BoardAt(point) != box.board || (holding ? !box.canTouchLong : box.isTouched)) return false;
  if (std::abs(point.x - box.Object().position.x) > BoxBase::SIZE_X) return false;
  const float ahead = box.board->Ahead(box);
  return ahead <= GameConstants::BASE_BOX_SIZE / 2 && ahead >= -LengthOf(box);
}

bool GameController::IsTouchOnBoxWide(glm::vec2 point, const BoxBase& box) const {
  if (!box.IsSungByPerson() || &BoardAt(point) != box.board || box.isTouched) return false;
  if (std::abs(point.x - box.Object().position.x) > BoxBase::SIZE_X + BoxBase::EXTRA_X) return false;
  const float margin = GameConstants::TOUCH_LINE_TOLERANCE * timeline.GetCappedSpeedRate();
  const float ahead = box.board->Ahead(box);
  return ahead <= margin && ahead >= -LengthOf(box) - (box.IsLongNote() ? 0 : margin);
}

void GameController::HoldBoxAtLine(BoxBase& box) {
  if (box.canTouchLong) box.longTouchedBox();
}

void GameController::ReleaseBox(BoxBase& box) { box.touchEnd(); }

// --- taps that hit no note -------------------------------------------------------------------------------------------

bool GameController::TouchLuckyItem(glm::vec2 point) {
  const Board& board = BoardAt(point);
  LuckyItemManager* items = LuckyItemManager::ins.get();
  if (!items || !items->HandleTouch(point.x, board.LineY(), 0, board.isNoteDownToUp)) return false;
  PlayTouchAnim(board.LaneAt(point.x), board);
  return true;
}

// Whoever has just missed a note and taps too late is not punished twice.
bool GameController::HasBoxMissPress(const Board& board) const {
  for (const BoxBase* box : timeline.BoxesOnTheirWay()) {
    if (!box->IsSungByPerson() || box->board != &board || box->isTouched || !IsBoxPassTouchArea(*box)) continue;
    Log::Info("have box miss press {}", box->Object().name);
    return true;
  }
  return false;
}

// --- notes and lines -------------------------------------------------------------------------------------------------

bool GameController::IsBoxPassTouchArea(const BoxBase& box) const {
  const float margin = GameConstants::TOUCH_LINE_TOLERANCE * timeline.GetCappedSpeedRate();
  return box.board->Ahead(box) + LengthOf(box) + margin < 0;
}

bool GameController::IsBoxTouchLine(const BoxBase& box) const {
  return std::abs(box.board->Ahead(box)) <= GameConstants::TOUCH_LINE_TOLERANCE;
}

bool GameController::IsBoxOverLine(const BoxBase& box, float distance) const { return box.board->Ahead(box) <= -distance; }

HitRating GameController::RateBoxHit(const BoxBase& box) const {
  if (gameState == GameState::PAUSE_TUTORIAL) return HitRating::PERFECT;  // it holds the notes for whoever is learning
  const float distance = std::abs(box.board->Ahead(box)) / timeline.GetCappedSpeedRate();
  return distance <= PERFECT_RANGE ? HitRating::PERFECT
         : distance <= GOOD_RANGE  ? HitRating::GOOD
         : distance <= COOL_RANGE  ? HitRating::COOL
                                   : HitRating::BAD;
}

bool GameController::isTriggerPerfect(BoxBase& box) {
  if (!IsBoxOverLine(box, 0)) return false;
  OnBoxTriggerPrefectLine(box);
  return true;
}

// Once for each note: the camera turns to whoever sings now, and a singer who has missed two notes falls silent.
void GameController::OnBoxTriggerPrefectLine(BoxBase& box) {
  if (std::exchange(box.isTriggerPerfect, true)) return;
  const BoxBase* before = box.previousBox.get();
  const bool wasMissed =
      before && before->boxID < box.boxID && !before->isTouched;  // with a higher number it is a later note
  if (wasMissed && !box.isTouched && !isTwoBoppelMode) musicController->musicPlayer->SetVolume(true, 0);

  const BoxBase* next = box.nextBox.get();
  const auto sung = [](const BoxBase& note) { return StageCamera::Sung{note.isOpponent, note.noteTag}; };
  if (next)
    stageCamera->FollowNote(sung(box), sung(*next), next->board->Ahead(*next) - box.board->Ahead(box), !before);
  else
    stageCamera->FollowNote(sung(box), {}, 0, !before);
}
