// Judges touches, and changes score, combo and health for hits and misses.
#include <algorithm>
#include <cmath>

#include "audio/MusicController.h"
#include "engine/Engine.h"
#include "engine/base/Numbers.h"
#include "engine/draw/Camera.h"
#include "engine/platform/PlatformServices.h"
#include "engine/touch/Input.h"
#include "gameplay/Board.h"
#include "gameplay/BoxBase.h"
#include "gameplay/GameController.h"
#include "gameplay/HitEffects.h"
#include "gameplay/HitLines.h"
#include "gameplay/LuckyItemManager.h"
#include "gameplay/NoteTimeline.h"
#include "gameplay/Tally.h"
#include "hud/HealthBar.h"
#include "stage/Character.h"
#include "stage/MapData.h"
#include "stage/StageCamera.h"
#include "state/ActiveBoosts.h"
#include "state/PlayResult.h"

// The greatest distance from the hit line for each rating, in world units at the normal speed of notes
static constexpr float PERFECT_RANGE = 0.5f, GOOD_RANGE = 0.75f, COOL_RANGE = 0.9f;

static constexpr int SCORE_TOUCHED_PERFECT = 3, SCORE_TOUCHED_GOOD = 2, SCORE_TOUCHED_COOL = 1;

static constexpr float ONE_TOUCH = 0.15f;  // seconds; two touches within this time are meant for the same note or chord

// --- touches ---------------------------------------------------------------------------------------------------------

// True for a tap on a button, such as pause or skip, which must not count as a miss.
bool GameController::IsOnButton(const Touch& touch) {
  return !touch.onlyNotes && engine->input.IsOverInterface(touch.position);
}

void GameController::HandleTouch() {
  if (timeline->boards.empty()) return;
  std::vector<Ref<BoxBase>> held;
  for (const Touch& touch : engine->input.Touches()) {
    const glm::vec2 point = Camera::Main()->ToWorld(touch.position);
    if (touch.phase == Touch::Phase::BEGAN && IsOnButton(touch)) continue;
    if (touch.phase == Touch::Phase::BEGAN) OnFingerDown(point, held);
    if (!touch.HasEnded()) OnFingerHeld(point, held);
  }
  for (const Ref<BoxBase>& box : std::exchange(heldBoxes, held))
    if (box && std::ranges::find(held, box) == held.end()) box->touchEnd();
}

// Touches the note under the finger, and its partner if it is one of a pair. Players who use two fingers for one note never
// put them down at exactly the same time. So a second touch in the same lane within ONE_TOUCH is ignored, unless the next
// note is already on the line.
void GameController::OnFingerDown(glm::vec2 point, std::vector<Ref<BoxBase>>& held) {
  if (!timeline->IsPressLine(point)) return;
  const Board& board = timeline->BoardAt(point);
  const int lane = board.LaneAt(point.x);
  const bool isSecond = engine->clock.game < board.lanes.at(static_cast<size_t>(lane)).latestHit + ONE_TOUCH;
  const std::vector<BoxBase*> boxes = timeline->getBoxTouched(point, false);
  const float line = COOL_RANGE * timeline->GetCappedSpeedRate();
  if (!boxes.empty() && (!isSecond || board.DistanceToLine(*boxes.front()) <= line)) {
    BoxBase& box = *boxes.front();
    GetPlayResult().OnPressedLane(box.lane);
    TouchNote(box, held);
    BoxBase* partner = box.relationshipBox.get();
    if (partner && !partner->isTouched && partner->isMustTouch && !timeline->IsBoxPassTouchArea(*partner))
      TouchNote(*partner, held);
  }
  if (TouchLuckyItem(point) || !held.empty()) return;
  GetPlayResult().OnPressedLane(lane);
  if (!isSecond && !timeline->IsOnHitNote(point) && !timeline->HasBoxMissPress(board)) MissPressButton(lane, board);
}

void GameController::TouchNote(BoxBase& box, std::vector<Ref<BoxBase>>& held) const {
  box.touchedBox();
  held.emplace_back(box);
  box.board->lanes.at(static_cast<size_t>(box.lane)).latestHit = engine->clock.game;
}

void GameController::OnFingerHeld(glm::vec2 point, std::vector<Ref<BoxBase>>& held) {
  for (BoxBase* box : timeline->getBoxTouched(point, true))
    for (BoxBase* one : {box, box->relationshipBox.get()}) {
      if (!one || !one->canTouchLong) continue;
      one->longTouchedBox();
      held.emplace_back(one);
    }
}

bool GameController::TouchLuckyItem(glm::vec2 point) {
  const Board& board = timeline->BoardAt(point);
  LuckyItemManager* items = LuckyItemManager::ins.get();
  if (!items || !items->HandleTouch(point.x, board.LineY(), 0, board.isNoteDownToUp)) return false;
  lines->PlayTouchAnim(board.LaneAt(point.x), board);
  return true;
}

// --- hits ------------------------------------------------------------------------------------------------------------

HitRating GameController::RateBoxHit(const BoxBase& box) const {
  if (gameState == GameState::PAUSE_TUTORIAL) return HitRating::PERFECT;  // the tutorial has stopped the note on the line
  const float distance = std::abs(box.board->DistanceToLine(box)) / timeline->GetCappedSpeedRate();
  return distance <= PERFECT_RANGE ? HitRating::PERFECT
         : distance <= GOOD_RANGE  ? HitRating::GOOD
         : distance <= COOL_RANGE  ? HitRating::COOL
                                   : HitRating::BAD;
}

static std::string Offset(float seconds) { return NumberToText(static_cast<int>(seconds * 100000) / 100.0f) + "ms"; }

HitRating GameController::PlayBoxTouchedEffectText(const BoxBase& box) {
  const HitRating rating = RateBoxHit(box);
  const bool isHeld = gameState == GameState::PAUSE_TUTORIAL;
  PlayBoxTouchedEffectTextByState(rating, Offset(isHeld ? 0 : GetCurrentTimePlay() - timeline->TimeOnLine(box)));
  return rating;
}

void GameController::PlayBoxTouchedEffectTextByState(HitRating rating, const std::string& offset) {
  tally->Hit(rating);
  effects->ShowRating(rating, tally->combo, offset);
}

int GameController::GetScoreTouchedBonus(HitRating rating) const {
  switch (rating) {
    case HitRating::PERFECT:
      return tally->combo + SCORE_TOUCHED_PERFECT - 1;
    case HitRating::GOOD:
      return SCORE_TOUCHED_GOOD;
    case HitRating::COOL:
      return SCORE_TOUCHED_COOL;
    case HitRating::BAD:
      return 0;
  }
  return 0;
}

void GameController::AddScore(int points) {
  const float boost = LuckyItemManager::ins ? LuckyItemManager::ins->GetScoreBoost() : 1;
  tally->SetScore(tally->score + static_cast<int>(static_cast<float>(points) * boost));
}

void GameController::TruePressButton(bool isOpponent) {
  musicController->musicPlayer->SetVolume(true, 1);
  if (!isOpponent || timeline->isTwoBoppelMode) engine->platform.haptics->Play(Haptics::Pulse::MEDIUM);
  stageCamera->focusTimer = 0;
}

void GameController::HandleTouchSuccessNote(BoxBase& box) {
  if (!box.isOpponent)
    healthBar->Increase(1);
  else if (mapData->enemyDamage > 0)
    healthBar->Decrease(mapData->enemyDamage, mapData->minHPRemainWhenEnemyDamage);
}

// --- misses ----------------------------------------------------------------------------------------------------------

void GameController::HandleMissNote(BoxBase& box) {
  MissNote(box.lane, box.IsLongNote() ? BoxBase::calculateLength(box.sizeY) : 1);
}

void GameController::MissNote(int lane, int damage) {
  healthBar->DecreaseHP(static_cast<float>(damage));
  if (mapData->myPlayer) mapData->myPlayer->MissNote(lane);
  musicController->musicPlayer->SetVolume(true, 0);
  tally->Miss();
  onMissOrWrongTapBox.Raise(nullptr);
}

void GameController::MissPressButton(int lane, const Board& board) {
  lines->PlayTouchAnim(lane, board);
  const bool isFree = LuckyItemManager::ins && LuckyItemManager::ins->IsNotLoseHpWhenTouchWrong();
  if (!ActiveBoosts::isGhostTapActive && !isFree) MissNote(lane, mapData->hpReduceWhenPressWrong);
}

// --- notes on the hit line -------------------------------------------------------------------------------------------

// Acts once for each note: turns the camera to the note's singer, and mutes the voices if neither this note nor the previous
// one was hit.
void GameController::OnBoxTriggerPrefectLine(BoxBase& box) {
  if (std::exchange(box.isTriggerPerfect, true)) return;
  const BoxBase* before = box.previousBox.get();
  // The object of the previous note may have been reused for a later one.
  const bool isStillBefore = before && before->boxID < box.boxID;
  const bool wasMissed = isStillBefore && !before->isTouched;
  if (wasMissed && !box.isTouched && !timeline->isTwoBoppelMode) musicController->musicPlayer->SetVolume(true, 0);

  const BoxBase* next = box.nextBox.get();
  const auto sung = [](const BoxBase& note) { return StageCamera::SungNote{note.isOpponent, note.noteTag}; };
  if (next)
    stageCamera->FollowNote(sung(box), sung(*next), next->board->DistanceToLine(*next) - box.board->DistanceToLine(box),
                            !before);
  else
    stageCamera->FollowNote(sung(box), {}, 0, !before);
}
