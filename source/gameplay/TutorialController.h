#pragma once

#include <functional>
#include <string>

#include "engine/scene/SceneObject.h"

class BoxBase;
class Dialog;
class GameController;

// The tutorial, which runs during the first song of the story. It pauses the song at the moments below, shows what to do,
// and resumes the song as soon as any note is touched or the explanation has been read.
//
//   the player is late for a short note    a hand points at the note, every time
//   the opponent's first visible note      a warning sign and an explanation
//   the player's first long note           a hand and an explanation
//   the first miss or wrong tap            a warning sign and an explanation
class TutorialController : public Component {
 public:
  Ref<SceneObject> currentMarker;  // the hand or the warning sign; null: none is shown
  bool opponentNoteShown = false, longNoteShown = false, wrongTapShown = false;

  void OnTouchBox(BoxBase*);
  void OnMissOrWrongTap(BoxBase*);

  void OnStart() override;
  void OnUpdate() override;
  static void Describe(Type<TutorialController>&) {}

 private:
  static GameController& Game();
  bool TeachShortNote(BoxBase& note);
  bool TeachLongNote(BoxBase& note);

  void Pause(const std::string& marker, float x);
  void PauseAt(BoxBase& note);
  void KeepOnLine() const;
  static void PutBack(BoxBase& note);  // moves the note back to its normal position
  void Explain(const std::string& dialogTextId, std::function<void()> afterwards = {});
  void GoOn();

  Ref<Dialog> explanation;
  Ref<BoxBase> taughtNote;  // the note that is being explained; stays on the hit line meanwhile
};
