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
static constexpr float HAIR = 0.01f;  // world units

GameController& TutorialController::Game() { return *GameController::THIS; }

void TutorialController::OnStart() {
  Game().onTouchBox.Add(this, &TutorialController::OnTouchBox);
  Game().onMissOrWrongTapBox.Add(this, &TutorialController::OnMissOrWrongTap);
  Game().timeline->showsOpponentInTutorial = false;  // first things first
}

static bool IsOnLine(const BoxBase& note) {
  return std::abs(note.board->Ahead(note)) <= GameConstants::TOUCH_LINE_TOLERANCE;
}

// --- moments that are worth a word -----------------------------------------------------------------------------------

// One at a time: whatever else is on the line finds its turn when the song goes on.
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

// The player's has its turn as soon as it can be touched, and a long one waits: the finger that holds that isn't free.
bool TutorialController::TeachShortNote(BoxBase& note) {
  const float ahead = note.board->Ahead(note);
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

// A touched note ends a pause before its explanation has been read. That one must be over before the next pause begins.
void TutorialController::Pause(const std::string& marker, float x) {
  if (explanation) explanation->Object().Hide();
  Game().PauseTutorial();
  currentMarker = CommonUtils::InstantiateCached(marker, {x, Game().lines->tTapArea->WorldPosition().y, 0}, glm::vec3(0));
  if (currentMarker && x > 0) currentMarker->scale.x = -1;  // a hand comes from the middle of the screen, and is seen whole
}

void TutorialController::PauseAt(BoxBase& note) {
  Pause("tutorial-hand", note.Object().WorldPosition().x);
  taughtNote = note;
  KeepOnLine();
}

// It is a little early or late. Whoever learns sees it where it should be touched, whatever size the window takes on.
void TutorialController::KeepOnLine() const {
  if (!taughtNote || HasTweens(taughtNote->Object())) return;
  SceneObject& object = taughtNote->Object();
  const float way = taughtNote->board->LineY() - object.WorldPosition().y;
  if (std::abs(way) > HAIR) TweenY(object, object.position.y + way, SLIDE_SECONDS);
}

void TutorialController::PutBack(BoxBase& note) {
  SceneObject& object = note.Object();
  const float shown = object.position.y;
  Game().timeline->Place(note);
  TweenY(object, std::exchange(object.position.y, shown), SLIDE_SECONDS);
}

void TutorialController::Explain(const std::string& dialogTextId, std::function<void()> afterwards) {
  SceneObject* box = CommonUtils::InstantiateCached("tutorial-opponent-note", glm::vec3(0), glm::vec3(0));
  const Answer<> done(this, [this, afterwards] {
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
