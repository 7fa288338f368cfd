#pragma once

#include <cstdint>
#include <glm/vec2.hpp>
#include <map>
#include <set>
#include <string>
#include <vector>

#include "engine/base/Event.h"
#include "engine/base/Ref.h"

class SceneObject;
class TextField;
class Touchable;

// One finger in one frame. `slot` is its own from Began to Ended, and the lowest one that was free.
struct Touch {
  enum class Phase { BEGAN, MOVED, STATIONARY, ENDED, CANCELED };

  int slot = 0;
  Phase phase = Phase::BEGAN;
  glm::vec2 position{0};   // pixels of the screen, from the lower left corner
  bool onlyNotes = false;  // a lane key: reaches notes, never buttons

  bool IsOver() const { return phase == Phase::ENDED || phase == Phase::CANCELED; }
};

// Everything that fingers, mouse and keys do. The window puts events in as they come, and so do rehearsals and tests at the
// same place; the frame then sees each as a touch with a phase. A finger that comes and goes between two frames is seen as
// BEGAN in one frame and ENDED in the next.
//
// A finger that comes down on the interface belongs to the topmost element there; else to the thing of the world in front.
// Either way it stands in Touches() as well, and the game decides what else it does. Whoever taps twice means what was there
// the first time: a control that has come there since isn't pressed.
class Input {
 public:
  static constexpr int64_t MOUSE = -1;

  // Where events come in. `finger` is any number that is the finger's own; the mouse is one finger.
  void Press(int64_t finger, glm::vec2 position, bool onlyNotes = false);
  void Move(int64_t finger, glm::vec2 position);
  void Lift(int64_t finger, bool canceled = false);
  void Wheel(glm::vec2 position, glm::vec2 notches);  // up and to the right
  void PressKey(const std::string& key);              // SDL's names: "D", "Left", "Escape"; repeats don't matter
  void LiftKey(const std::string& key);
  void Type(const std::string& text);  // "\b", "\n" and "\x1b" are the keys
  void Drop(const std::string& file);  // onto the window
  void Cancel();                       // all fingers and keys, since what they touched is going
  void LetFingersRest();               // for a moment they press no control: one may just have come under them

  // What the frame sees
  const std::vector<Touch>& Touches() const { return touches; }
  bool IsHeld(const std::string& key) const { return held.contains(key); }
  bool WasPressed(const std::string& key) const { return pressed.contains(key); }  // in this frame
  bool WasLifted(const std::string& key) const { return lifted.contains(key); }
  bool IsOverInterface(glm::vec2 position) const;  // something on a canvas would take a touch here
  void Forget(const SceneObject& tree);            // fingers that are down on something in it hold nothing any more
  void StartTyping(TextField& field);
  TextField* TypesInto() const { return typed.get(); }
  bool IsOnTextField() const;  // whoever lifts this finger types next

  ::Event<std::string> onDropFile;  // for the screen that can do something with it

  // Keys that stand for a finger on a lane while a song runs: the game says where each lane is.
  std::map<std::string, glm::vec2> laneKeys;

  void Step();  // once a frame, first of all: phases, then buttons and things of the world

 private:
  struct Event {
    enum class Kind { PRESS, MOVE, LIFT, CANCEL } kind;
    int64_t finger;
    glm::vec2 position{0};
    bool onlyNotes = false;
  };
  struct KeyEvent {
    std::string key;
    bool isDown;
  };
  struct Finger {
    int64_t id;
    Touch touch;
    glm::vec2 start;
    bool isDragTaken = false;
    Ref<Touchable> control;  // what it came down on: one of these two, or nothing
    Ref<SceneObject> thing;
  };

  struct Tap {
    glm::vec2 place{0};
    double time = -1;
    Ref<Touchable> control;
  };

  void StepKeys();
  void StepFingers();
  bool Take(const Event& event);
  void Begin(const Event& event);
  Finger* Find(int64_t id);

  void Tell(Finger& finger);
  void ComeDown(Finger& finger);
  bool IsMeantForWhatHasGone(glm::vec2 point) const;
  void Drag(Finger& finger);
  void Leave(Finger& finger);

  struct Turn {
    glm::vec2 position, notches;
  };
  void StepWheel();
  void StepLetters();

  std::vector<Event> events;
  std::vector<Turn> turns;
  std::string letters;
  std::vector<std::string> droppedFiles;
  Ref<TextField> typed;
  std::vector<Finger> fingers;
  Tap latestTap;
  double restsUntil = 0;
  std::vector<Touch> touches;
  std::vector<KeyEvent> keyEvents;
  std::set<std::string> down;  // as the events say; the others as the frame sees it
  std::set<std::string> held, pressed, lifted;
};
