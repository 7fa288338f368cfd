#pragma once

#include <functional>
#include <string>

#include "engine/scene/SceneObject.h"

class BoxBase;
class Dialog;
class GameController;

// Teaches a new player with the first song itself: it stops the song at each moment that is worth a word, shows what to do,
// and lets it go on as soon as any note has been touched or the explanation has been read.
//
//   a short note of the player's is late    a hand points at it, each time
//   the opponent's first note               an explanation
//   the player's first long note            a hand and an explanation
//   the first miss or wrong tap             a warning and an explanation
class TutorialController : public Component {
 public:
  Ref<SceneObject> currentMarker;  // the hand or the warning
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
  static void PutBack(BoxBase& note);  // where its time wants it
  void Explain(const std::string& dialogTextId, std::function<void()> afterwards = {});
  void GoOn();

  Ref<Dialog> explanation;
  Ref<BoxBase> taughtNote;  // is shown on the line
};
