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

// The state of one finger in one frame. A finger keeps its `slot` until its touch ends. A new finger gets the lowest free
// slot.
struct Touch {
  enum class Phase { BEGAN, MOVED, STATIONARY, ENDED, CANCELED };

  int slot = 0;
  Phase phase = Phase::BEGAN;
  glm::vec2 position{0};   // pixels of the screen, from the lower left corner
  bool onlyNotes = false;  // true for a key that plays notes like a finger, but presses no buttons

  bool HasEnded() const { return phase == Phase::ENDED || phase == Phase::CANCELED; }
};

// All input from fingers, mouse and keys. The window and tests may add events at any time; the game sees them in the next
// frame, as touches with a phase. A touch that begins and ends between two frames is BEGAN in one frame and ENDED in the
// next.
//
// A finger that comes down on the interface presses the topmost control at that point. Elsewhere it touches the frontmost
// object of the world. All fingers are also in Touches(), for example to play notes. The second of two quick taps never
// presses a control that has only appeared since the first.
class Input {
 public:
  static constexpr int64_t MOUSE = -1;

  // Press, Move and Lift add an event for the next frame. `finger` is any number that identifies the finger; the mouse
  // counts as a finger.
  void Press(int64_t finger, glm::vec2 position, bool onlyNotes = false);
  void Move(int64_t finger, glm::vec2 position);
  void Lift(int64_t finger, bool canceled = false);
  void Wheel(glm::vec2 position, glm::vec2 notches);  // `notches` are positive to the right and up
  void PressKey(const std::string& key);              // SDL's name, such as "D" or "Left"; repeats of a held key are ignored
  void LiftKey(const std::string& key);
  void Type(const std::string& text);      // "\b", "\n" and "\x1b" stand for Backspace, Return and Escape
  void DropFile(const std::string& file);  // reports a file that was dropped onto the window
  void Cancel();                           // ends all touches and key presses, for example when the scene changes
  void IgnoreTapsBriefly();                // for half a second, ignores taps on controls, which may have just appeared

  // The input of the current frame
  const std::vector<Touch>& Touches() const { return touches; }
  bool IsHeld(const std::string& key) const { return held.contains(key); }
  bool WasPressed(const std::string& key) const { return pressed.contains(key); }  // in this frame
  bool WasLifted(const std::string& key) const { return lifted.contains(key); }
  bool IsOverInterface(glm::vec2 position) const;  // whether something on a canvas would take a touch at this position
  void ReleaseControls(const SceneObject& tree);   // releases all controls in this tree, without clicking them
  void StartTyping(TextField& field);
  void StopTyping();
  TextField* FocusedTextField() const { return focusedField.get(); }
  bool IsOnTextField() const;  // whether a finger is on a text field, so that lifting it starts typing

  ::Event<std::string> onDropFile;  // raised for each file dropped onto the window

  // Keys that play notes during a song, each with the point of the screen where it acts like a finger.
  std::map<std::string, glm::vec2> laneKeys;

  void Step();  // updates the touches, then informs controls and objects; call once a frame, before the world is updated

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
    Ref<Touchable> control;   // the control that the finger presses or drags; null: none
    Ref<SceneObject> object;  // the object in the world that the finger came down on; null: none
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

  void HandleFinger(Finger& finger);
  void OnFingerDown(Finger& finger);
  bool IsMeantForVanishedControl(glm::vec2 point) const;
  void Drag(Finger& finger);
  void OnFingerUp(Finger& finger);

  struct WheelTurn {
    glm::vec2 position, notches;
  };
  void StepWheel();
  void StepLetters();

  std::vector<Event> events;
  std::vector<WheelTurn> wheelTurns;
  std::string letters;
  std::vector<std::string> droppedFiles;
  Ref<TextField> focusedField;
  std::vector<Finger> fingers;
  Tap latestTap;
  double ignoresTapsUntil = 0;
  std::vector<Touch> touches;
  std::vector<KeyEvent> keyEvents;
  std::set<std::string> down;  // keys that are down now; the game sees them in `held` after the next Step()
  std::set<std::string> held, pressed, lifted;
};
