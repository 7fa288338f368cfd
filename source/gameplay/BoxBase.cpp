#include "gameplay/BoxBase.h"

#include <algorithm>
#include <cmath>

#include "engine/Engine.h"
#include "engine/base/Numbers.h"
#include "engine/platform/PlatformServices.h"
#include "gameplay/Board.h"
#include "gameplay/GameController.h"
#include "gameplay/HitEffects.h"
#include "gameplay/HitLines.h"
#include "gameplay/NoteTimeline.h"
#include "gameplay/Tally.h"
#include "hud/HealthBar.h"
#include "stage/Character.h"
#include "stage/MapData.h"
#include "stage/NoteThemeData.h"
#include "state/ActiveBoosts.h"
#include "state/LevelController.h"
#include "tuning/GameConstants.h"
#include "ui/ImageAnimate.h"

REGISTER_TYPE(BoxBase);

static constexpr Color MISSED = {0.38f, 0.36f, 0.6f, 0.85f};

static const NoteTimeline& Notes() { return *NoteTimeline::ins; }

void BoxBase::setInfo(SceneObjectPool& home) {
  gameController = GameController::THIS;
  pool = &home;
}

// --- looks -----------------------------------------------------------------------------------------------------------

void BoxBase::initBox(float size) {
  isTriggerPerfect = isTriggerMissed = isTouched = canTouchLong = isTouchEnded = false;
  heldLength = lastHoldEffectDistance = 0;
  relationshipBox = nullptr;
  applyNoteSkin();
  Tint(Color::WHITE);
  hasBody = IsLongNote(size);
  if (hasBody) return SetScaleBoxForLongNote(size);
  sizeY = size;
  UpdateScale();
}

// Sets the length of a long note. Its body extends from the head, away from the hit line.
void BoxBase::SetScaleBoxForLongNote(float size) {
  sizeY = size;
  const bool isRising = board->isNoteDownToUp;
  lineObj->rect->pivot = {0.5f, isRising ? 1 : 0};
  const float farEnd = isRising ? 0 : 1;
  lineEnd->Object().rect->anchorMin = lineEnd->Object().rect->anchorMax = {0.5f, farEnd};
  UpdateScale();
}

float BoxBase::UsualSize() const { return hasBody ? 1 : GameConstants::BASE_BOX_SIZE; }

// Sets the scale of a note according to its position on the screen. In the upper half, where the stage is, notes may be
// smaller, so that they hide less of the singers. A long note still keeps its length, and its end piece isn't stretched.
void BoxBase::UpdateScale() {
  const float size = board->SizeAt(Object().WorldPosition().y);
  Object().scale = glm::vec3(glm::vec2(size * UsualSize()), 1);
  if (!hasBody) return;
  const float length = sizeY / size;
  lineObj->scale = {1, length, 1};
  lineEnd->Object().scale = {1, (board->isNoteDownToUp ? 1 : -1) / length, 1};
}

// Shows the picture for a note's lane: an animation if there is one, else a single sprite.
static void ShowPicture(const Ref<SpriteRenderer>& renderer, size_t lane, const std::vector<Ref<Sprite>>& pictures,
                        const std::vector<SpriteListData>* frames) {
  if (!renderer) return;
  auto* animation = frames ? renderer->Object().Get<ImageAnimate>() : nullptr;
  if (animation && lane < frames->size())
    animation->spriteList = (*frames)[lane].sprites;
  else if (lane < pictures.size())
    renderer->sprite = pictures[lane];
}

void BoxBase::applyNoteSkin() {
  const bool usesOpponentPictures = isOpponent && !Notes().opNoteSameWithPlayer;
  const auto* frames = Object().Get<NoteSpriteList>();
  const auto show = [&](std::initializer_list<Ref<SpriteRenderer>> renderers, const auto& mine, const auto& opponents,
                        auto NoteSpriteList::* myFrames, auto NoteSpriteList::* opponentFrames) {
    for (const Ref<SpriteRenderer>& renderer : renderers)
      ShowPicture(renderer, static_cast<size_t>(lane), usesOpponentPictures ? opponents : mine,
                  frames ? &(frames->*(usesOpponentPictures ? opponentFrames : myFrames)) : nullptr);
  };
  using List = NoteSpriteList;
  show({icon}, iconSpriteList, iconSpriteListOpponent, &List::iconSpriteList, &List::iconSpriteListOpponent);
  show({line, lineClone}, lineSpriteList, lineSpriteListOpponent, &List::lineSpriteList, &List::lineSpriteListOpponent);
  show({lineEnd, lineCloneEnd}, lineEndSpriteList, lineEndSpriteListOpponent, &List::lineEndSpriteList,
       &List::lineEndSpriteListOpponent);

  icon->Object().SetActive(isShowNote);
  if (lineObj) lineObj->SetActive(isShowNote);
  if (cloneLineObj) cloneLineObj->Hide();
  if (!Notes().isTwoBoppelMode) return;
  // Turns the notes of a duel's upper player upside down, because that player sits on the other side of the screen.
  icon->Object().rotation.z = board->isNoteDownToUp ? 180 : 0;
  for (const Ref<SpriteRenderer>& renderer : {icon, line, lineEnd, lineClone, lineCloneEnd})
    if (renderer) renderer->mask = board->isNoteDownToUp ? MaskMode::INSIDE : MaskMode::OUTSIDE;
}

void BoxBase::Tint(Color color) {
  for (const Ref<SpriteRenderer>& renderer : {icon, line, lineEnd})
    if (renderer) renderer->color = color;
}

// --- moving ----------------------------------------------------------------------------------------------------------

bool BoxBase::IsPlayedByPerson() const { return !isOpponent || Notes().isTwoBoppelMode; }

// True for the player's notes, except in duels, where a DuelMatch counts the hits instead.
bool BoxBase::EarnsPoints() const { return !isOpponent && !Notes().isTwoBoppelMode; }

void BoxBase::OnUpdate() {
  if (!gameController || !gameController->isPlaying() || isBoxTouchFail) return;
  if (!isTouched) UpdateScale();
  if (!isTriggerMissed && Notes().IsBoxPassTouchArea(*this)) {
    isTriggerMissed = true;
    missedBox();
  }
  if (board->HasLeft(*this)) return endMoving();
  if (isMustTouch && board->DistanceToLine(*this) <= 0) {
    gameController->OnBoxTriggerPrefectLine(*this);
    if (!IsPlayedByPerson()) touchedBox();
  }
  if (canTouchLong && !IsPlayedByPerson()) longTouchedBox();
  if (canTouchLong && isLongNoteFinished()) touchEnd();
  if (cloneLineObj && cloneLineObj->IsActive()) ShowRestOfBody();
}

// Reports a missed note to the game, and darkens it, so that the player sees which note was missed.
void BoxBase::missedBox() {
  if (isTouched || !isMustTouch || !IsPlayedByPerson() || IsTakenByStage(NoteEventType::MISS_NOTE)) return;
  Tint(MISSED);
  gameController->HandleMissNote(*this);
}

void BoxBase::ResetAfterRewind() {
  touchEnd();
  if (cloneLineObj) cloneLineObj->Hide();
  Tint(Color::WHITE);
}

// Puts a note back into its pool when it has left the board. In a slow frame, the end of a held note can pass the hit line
// and leave the board in one step, so touchEnd is called here too.
void BoxBase::endMoving() {
  if (GameConstants::IS_TEST_MODE) heldLength = sizeY;  // as if the note had been held to its end
  touchEnd();
  if (relationshipBox) relationshipBox->relationshipBox = nullptr;  // this box will be reused, so the partner must forget it
  pool->ReturnItem(Object(), false);
  if (!isOpponent) ++gameController->tally->playerNoteCount;
}

// --- touched, held, released -----------------------------------------------------------------------------------------

// Returns the characters on the stage that sing this note. There may be none.
std::vector<Ref<Character>> BoxBase::Singers() const {
  const MapData& map = *gameController->mapData;
  std::vector<Ref<Character>> singers = isOpponent ? map.GetOpPlayer(noteTag) : map.GetMyPlayer(noteTag);
  std::erase(singers, nullptr);
  return singers;
}

// True if the stage handles this event, a hit or a miss, in place of the game.
bool BoxBase::IsTakenByStage(NoteEventType event) const {
  return Zarbo::EventHandler::ins && Zarbo::EventHandler::ins->HandleEvent(event, {animIndex, noteTag, !isOpponent});
}

void BoxBase::touchedBox() {
  if (isTouched) return;
  gameController->TruePressButton(isOpponent);
  if (!IsTakenByStage(NoteEventType::TOUCHED_NOTE)) gameController->HandleTouchSuccessNote(*this);
  isTouched = true;
  icon->Object().Hide();
  if (lineObj) lineObj->Hide();
  if (EarnsPoints()) rateTouch();
  if (IsLongNote())
    BeginHold();
  else
    SingOnce();
  gameController->onTouchBox.Raise(this);
}

// Rates a hit, and shows its effect: the splash of a PERFECT hit on the line, besideEffTemplate where the note was. So the
// player sees whether a hit was early or late.
void BoxBase::rateTouch() {
  hitRating = gameController->PlayBoxTouchedEffectText(*this);
  if (hitRating == HitRating::PERFECT)
    Splash(board->LineY(), touchEffTemplate);
  else if (besideEffTemplate)
    Splash(Object().WorldPosition().y, besideEffTemplate);
}

void BoxBase::Splash(float height, const Ref<SceneObject>& effect) {
  gameController->effects->addTouchEffect(*this, {Object().WorldPosition().x, height, 0}, animIndex, effect.get());
}

// Tells whether the singers already have the pose of another note in the same chord. They keep it, because a pose for each
// finger would only be seen for a few frames. A long note takes over from a short one, and from one that has been released.
bool BoxBase::IsChordSung() const {
  return std::ranges::any_of(Notes().ActiveBoxes(), [this](const BoxBase* box) {
    const bool isSung = IsLongNote() ? box->canTouchLong : box->isTouched;
    return box != this && isSung && box->noteStartTime == noteStartTime && box->isOpponent == isOpponent &&
           box->noteTag == noteTag && box->sizeY >= sizeY;
  });
}

void BoxBase::SingOnce() {
  if (!IsChordSung())
    for (const Ref<Character>& singer : Singers()) singer->Sing(animIndex);
  WobbleIfBad();
  if (IsPlayedByPerson()) gameController->lines->PlayTouchAnim(lane, *board);
  touchEnd();
}

void BoxBase::BeginHold() {
  canTouchLong = true;
  if (cloneLineObj) {
    cloneLineObj->SetActive(isShowNote);
    cloneLineObj->rect->pivot = lineObj->rect->pivot;
    lineCloneEnd->Object().rect->anchorMin = lineEnd->Object().rect->anchorMin;
    lineCloneEnd->Object().rect->anchorMax = lineEnd->Object().rect->anchorMax;
  }
  if (!IsChordSung())
    for (const Ref<Character>& singer : Singers()) singer->SingLongStart(animIndex);
  WobbleIfBad();
  if (IsPlayedByPerson()) gameController->lines->StartLoopTouchAnim(lane, *board);
  longTouchedBox();
}

void BoxBase::WobbleIfBad() {
  if (!EarnsPoints() || hitRating != HitRating::BAD) return;
  for (const Ref<Character>& singer : Singers()) singer->Wobble();
}

// Updates a long note while it is held: measures how much of it has been held, and draws the rest of its body.
void BoxBase::longTouchedBox() {
  if (!canTouchLong) return;
  const float distance = -board->DistanceToLine(*this);
  heldLength = std::max(heldLength, distance);
  if (IsPlayedByPerson() && hitRating == HitRating::PERFECT && distance > lastHoldEffectDistance + SIZE_Y_SHOW_EFFECT) {
    lastHoldEffectDistance = distance;
    Splash(board->LineY(), touchEffTemplate);
    engine->platform.haptics->Play(Haptics::Pulse::MEDIUM);
  }
  if (cloneLineObj) ShowRestOfBody();
  if (isLongNoteFinished()) touchEnd();
}

float BoxBase::RestOfLength() const { return sizeY + board->DistanceToLine(*this); }
bool BoxBase::isLongNoteFinished() const { return RestOfLength() <= 0; }

// Draws the part of a long note's body that hasn't reached the hit line yet, beginning at the line.
void BoxBase::ShowRestOfBody() {
  const float rest = RestOfLength();
  if (rest <= 0) return cloneLineObj->Hide();
  const glm::vec3 place = cloneLineObj->WorldPosition();
  cloneLineObj->SetWorldPosition({place.x, board->LineY(), place.z});
  cloneLineObj->scale = {1, rest, 1};
  lineCloneEnd->Object().scale = {1, (board->isNoteDownToUp ? 1 : -1) / rest, 1};
}

void BoxBase::touchEnd() {
  if (!isTouched || isTouchEnded) return;
  isTouchEnded = true;
  if (EarnsPoints()) gameController->AddScore(calculateScore());
  if (!std::exchange(canTouchLong, false)) return;
  if (IsPlayedByPerson()) gameController->lines->StopLoopTouchAnime(lane, *board);
  for (const Ref<Character>& singer : Singers()) singer->SingLongEnd(animIndex);
  if (const int healed = calculateLength(heldLength) - 1; EarnsPoints() && healed > 0)
    gameController->healthBar->Increase(healed);
  // A hold ends a little before its note does. The last piece of the body still runs into the button.
  if (cloneLineObj && RestOfLength() > GameConstants::BASE_BOX_SIZE) cloneLineObj->Hide();
}

// --- score and health ------------------------------------------------------------------------------------------------

int BoxBase::calculateLength(float length) {
  const int units = ClampToInt(std::ceil(length / GameConstants::BASE_BOX_SIZE * 0.5f));
  return std::clamp(units, 1, GameConstants::MAX_LONG_NOTE_HEALTH_UNITS);
}

int BoxBase::TotalTouchedNotes() const { return NoteLength::CountAsShortNotes(sizeY, heldLength); }

int BoxBase::calculateScore() const {
  const int bonus =
      gameController->GetScoreTouchedBonus(hitRating) + static_cast<int>(LevelController::ins->gameDifficultMode);
  if (IsLongNote()) return TotalTouchedNotes() + bonus;
  return static_cast<int>(static_cast<float>(bonus + 1) * ActiveBoosts::GetSpeedFactor());
}

void BoxBase::Describe(Type<BoxBase>& type) {
  type.Field("iconSpriteList", &BoxBase::iconSpriteList)
      .Field("iconSpriteListOpponent", &BoxBase::iconSpriteListOpponent)
      .Field("lineSpriteList", &BoxBase::lineSpriteList)
      .Field("lineSpriteListOpponent", &BoxBase::lineSpriteListOpponent)
      .Field("lineEndSpriteList", &BoxBase::lineEndSpriteList)
      .Field("lineEndSpriteListOpponent", &BoxBase::lineEndSpriteListOpponent)
      .Field("icon", &BoxBase::icon)
      .Field("lineObj", &BoxBase::lineObj)
      .Field("line", &BoxBase::line)
      .Field("lineEnd", &BoxBase::lineEnd)
      .Field("cloneLineObj", &BoxBase::cloneLineObj)
      .Field("lineClone", &BoxBase::lineClone)
      .Field("lineCloneEnd", &BoxBase::lineCloneEnd)
      .Field("touchEffTemplate", &BoxBase::touchEffTemplate)
      .Field("besideEffTemplate", &BoxBase::besideEffTemplate)
      .Field("priorityCheckTouch", &BoxBase::priorityCheckTouch)
      .Field("isMustTouchExactly", &BoxBase::isMustTouchExactly)
      .Field("isMustTouch", &BoxBase::isMustTouch)
      .Field("isBoxTouchFail", &BoxBase::isBoxTouchFail);
}
