#pragma once

#include <glm/vec2.hpp>
#include <map>
#include <set>
#include <string>
#include <vector>

#include "engine/base/Ref.h"

class Touchable;
class Component;

// One finger in one frame. `slot` is its own from Began to Ended, and the lowest one that was free.
struct Touch {
  enum class Phase { BEGAN, MOVED, STATIONARY, ENDED, CANCELED };

  int slot = 0;
  Phase phase = Phase::BEGAN;
  glm::vec2 position{0};   // pixels of the screen, from the lower left corner
  bool onlyNotes = false;  // a lane key: reaches notes, never buttons
};

// Everything that fingers, mouse and keys do. The window puts events in as they come, and so do rehearsals and tests at the
// same place; the frame then sees each as a touch with a phase. A finger that comes and goes between two frames is seen as
// BEGAN in one frame and ENDED in the next.
class Input {
 public:
  // Where events come in. `finger` is any number that is the finger's own; the mouse is one finger.
  void Press(int64_t finger, glm::vec2 position, bool onlyNotes = false);
  void Move(int64_t finger, glm::vec2 position);
  void Lift(int64_t finger, bool canceled = false);
  void PressKey(const std::string& key);  // SDL's names: "D", "Left", "Escape"
  void LiftKey(const std::string& key);

  // What the frame sees
  const std::vector<Touch>& Touches() const { return touches; }
  bool IsHeld(const std::string& key) const;
  bool WasPressed(const std::string& key) const;  // in this frame
  bool WasLifted(const std::string& key) const;
  bool IsOverInterface(glm::vec2 position) const;  // something on a canvas would take a touch here

  // Keys that stand for a finger on a lane while a song runs: the game says where each lane is.
  std::map<std::string, glm::vec2> laneKeys;

  void Step();  // once a frame, first of all: phases, then buttons and things of the world

 private:
  struct Event {
    enum class Kind { PRESS, MOVE, LIFT, CANCEL } kind;
    int64_t finger;
    glm::vec2 position;
    bool onlyNotes;
  };
  struct Finger {
    int64_t id;
    Touch touch;
    Ref<Component> target;  // a Touchable or a thing of the world that it came down on
    glm::vec2 start{0};
  };

  void Take(Event event);
  void Tell(Finger& finger);

  std::vector<Event> events;
  std::vector<Finger> fingers;
  std::vector<Touch> touches;
  std::set<std::string> held, pressed, lifted, pressedNext, liftedNext;
};
