#include "gameplay/TutorialController.h"

#include "core/CommonUtils.h"
#include "engine/motion/Tween.h"
#include "gameplay/Board.h"
#include "gameplay/BoxBase.h"
#include "gameplay/GameController.h"
#include "gameplay/HitLines.h"
#include "gameplay/NoteTimeline.h"
#include "stage/Dialog.h"
#include "tuning/GameConstants.h"

static constexpr int ORDER_ABOVE_DIALOGS = 200;
static constexpr float SLIDE_SECONDS = 0.1f;
static constexpr float LEAST_SHIFT = 0.01f;  // world units; KeepOnLine ignores smaller distances from the hit line

GameController& TutorialController::Game() { return *GameController::THIS; }

void TutorialController::OnStart() {
  Game().onTouchBox.Add(this, &TutorialController::OnTouchBox);
  Game().onMissOrWrongTapBox.Add(this, &TutorialController::OnMissOrWrongTap);
  // The opponent's notes are hidden until the player has hit a note that was explained.
  Game().timeline->showsOpponentInTutorial = false;
}

static bool IsOnLine(const BoxBase& note) {
  return std::abs(note.board->DistanceToLine(note)) <= GameConstants::TOUCH_LINE_TOLERANCE;
}

// --- what is explained, and when -------------------------------------------------------------------------------------

// Explains one note at a time. If several are on the line, the others are explained after the song has continued.
void TutorialController::OnUpdate() {
  const GameController& game = Game();
  if (currentMarker)
    currentMarker->position.y = game.lines->tTapArea->WorldPosition().y;  // the line may still be sliding in
  if (!game.isPlaying()) return KeepOnLine();
  for (const Ref<SceneObject>& note : game.timeline->boxSquarePool.listInUse)
    if (TeachShortNote(note->Need<BoxBase>())) return;
  for (const Ref<SceneObject>& note : game.timeline->boxSquareLongPool.listInUse)
    if (TeachLongNote(note->Need<BoxBase>())) return;
}

// Explains a short note at the right moment. A note of the player is explained when the player is late for it. Of the
// opponent's notes, only the first is explained, when it is on the hit line.
//
// Returns true if no other note may be explained in this frame. That is also the case while a short note of the player is
// just before the line: if a long note were explained now, the finger that holds it couldn't hit the short one.
bool TutorialController::TeachShortNote(BoxBase& note) {
  const float ahead = note.board->DistanceToLine(note);
  if (!note.isTouched && !note.isOpponent && ahead <= GameConstants::TOUCH_LINE_TOLERANCE) {
    if (ahead <= -GameConstants::TOUCH_LINE_TOLERANCE / 2) PauseAt(note);
    return true;
  }
  const bool isTime = !opponentNoteShown && Game().timeline->showsOpponentInTutorial;
  if (!isTime || !note.isOpponent || !note.isShowNote || !IsOnLine(note)) return false;
  opponentNoteShown = true;
  Pause("tutorial-warning", note.Object().WorldPosition().x);
  const int order = std::exchange(note.icon->order, ORDER_ABOVE_DIALOGS);
  Explain("", [icon = note.icon, order] {
    if (icon) icon->order = order;
  });
  return true;
}

bool TutorialController::TeachLongNote(BoxBase& note) {
  if (longNoteShown || note.isTouched || note.isOpponent || !IsOnLine(note)) return false;
  longNoteShown = true;
  PauseAt(note);
  Explain("tutorial-long-note");
  return true;
}

void TutorialController::OnMissOrWrongTap(BoxBase*) {
  if (!Game().isPlaying() || std::exchange(wrongTapShown, true)) return;
  Pause("tutorial-warning", 0);
  Explain("tutorial-wrong-tap");
}

void TutorialController::OnTouchBox(BoxBase*) {
  if (Game().gameState != GameController::GameState::PAUSE_TUTORIAL) return;
  GoOn();
  Game().timeline->showsOpponentInTutorial = true;
}

// --- pauses ----------------------------------------------------------------------------------------------------------

// Pauses the song, and shows a marker on the hit line, such as a pointing hand. First closes the dialog of the previous
// explanation, which may still be open, because touching the explained note also continues the song.
void TutorialController::Pause(const std::string& marker, float x) {
  if (explanation) explanation->Object().Hide();
  Game().PauseTutorial();
  currentMarker = CommonUtils::InstantiateCached(marker, {x, Game().lines->tTapArea->WorldPosition().y, 0}, glm::vec3(0));
  if (currentMarker && x > 0) currentMarker->scale.x *= -1;  // mirrors the hand, so that it stays on the screen
}

void TutorialController::PauseAt(BoxBase& note) {
  Pause("tutorial-hand", note.Object().WorldPosition().x);
  taughtNote = note;
  KeepOnLine();
}

// Moves the explained note exactly onto the hit line, and keeps it there when the window is resized.
void TutorialController::KeepOnLine() const {
  if (!taughtNote || HasTweens(taughtNote->Object())) return;
  SceneObject& object = taughtNote->Object();
  const float way = taughtNote->board->LineY() - object.WorldPosition().y;
  if (std::abs(way) > LEAST_SHIFT) TweenY(object, object.position.y + way, SLIDE_SECONDS);
}

void TutorialController::PutBack(BoxBase& note) {
  SceneObject& object = note.Object();
  const float shown = object.position.y;
  Game().timeline->Place(note);
  TweenY(object, std::exchange(object.position.y, shown), SLIDE_SECONDS);
}

void TutorialController::Explain(const std::string& dialogTextId, std::function<void()> afterwards) {
  SceneObject* box = CommonUtils::InstantiateCached("tutorial-opponent-note", glm::vec3(0), glm::vec3(0));
  const Callback<> done(this, [this, afterwards] {
    if (afterwards) afterwards();
    GoOn();
  });
  explanation = box ? box->Get<Dialog>() : nullptr;
  if (!explanation) return done();
  if (!dialogTextId.empty()) explanation->dialogTextId = dialogTextId;
  explanation->Load("", done);
}

void TutorialController::GoOn() {
  if (currentMarker) currentMarker->Destroy();
  if (taughtNote) PutBack(*taughtNote);
  taughtNote = nullptr;
  Game().ResumeTutorial();
}
