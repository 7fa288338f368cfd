#pragma once

#include <glm/vec4.hpp>

#include "engine/motion/Tween.h"

// The properties that a tween can change, as bits. A newer tween replaces an older one if it changes all properties that the
// older one changes.
namespace Part {
enum : uint32_t {
  UNKNOWN = 0,  // for a tween that sets its value through a callback; such tweens never replace each other
  X = 1 << 0,
  Y = 1 << 1,
  Z = 1 << 2,
  ROTATION = 1 << 3,
  SCALE = 1 << 4,
  SIZE = 1 << 5,
  TINT = 1 << 6,
  ALPHA = 1 << 7,
  FILL = 1 << 8,
  SHAKEN_POSITION = 1 << 9,
  SHAKEN_ROTATION = 1 << 10,
  SHAKEN_SCALE = 1 << 11,
};
}

// The settings and the progress of a tween.
struct Tween::State {
  State(Referable& target, uint32_t parts, float length);
  State(const State&) = delete;
  virtual ~State();

  void GoTo(double time);  // `time`: seconds since the beginning of the tween's delay
  void Rewind();           // goes back to the tween's start, so that its sequence can repeat
  // Called at the end of a statement like `TweenX(door, 5, 1).SetDelay(2);`, when all settings of the tween are known. If
  // the tween takes 0 seconds and has no delay, sets its value at once.
  void FinishSetUp();
  virtual void Kill() { isOver = true; }

  bool IsAlive() const { return !isOver && target; }
  bool Matches(const Referable& targetOrId) const { return target == &targetOrId || id == &targetOrId; }
  double TotalLength() const;
  void TryStep(const std::function<void()>& step);  // runs the step; an error is logged and ends the tween

  Ref<Referable> target, id;
  const uint32_t targetSlot;
  uint32_t idSlot;        // the slot of `id`, or of `target` if there is no id
  bool isListed = false;  // true if Tweens::running contains this tween; false for a step of a sequence
  Callback<> onEnd;
  const uint32_t parts;
  Ease ease = Ease::OUT_QUAD;
  double length, delay = 0;
  int times = 1;
  bool usesRealTime = false;
  double started;      // start time, on the game clock or the real clock
  uint64_t order = 0;  // tweens that started later have a higher number; the steps of a sequence get the sequence's number
  // True while the tween's settings may change: until FinishSetUp() or the first update.
  bool isBeingSetUp = true;

 protected:
  virtual void Start() {}       // called when the tween starts, and again each time that its sequence repeats
  virtual void Show(double) {}  // sets the value for a time, in seconds since the tween or its latest repeat began
  virtual void Restart() {}     // resets the value to what it was when the tween began, so that the tween can repeat
  virtual void OnOverridden() { isOverridden = true; }

  bool isOverridden = false;  // a newer tween changes the value instead; this tween has no effect, but ends on time

 private:
  void ClaimValue();
  bool Moves(const State& other) const;  // whether this tween changes every value that `other` changes
  void End();

  bool isUnderWay = false, isOver = false, isMover = false;
  int repetition = 0;
};

Tween BeginTween(std::shared_ptr<Tween::State> tween);
