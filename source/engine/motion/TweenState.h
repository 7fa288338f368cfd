#pragma once

#include <glm/vec4.hpp>

#include "engine/motion/Tween.h"

// What a tween changes, as bits: one that covers all parts of another can take its place.
namespace Part {
enum : uint32_t {
  UNKNOWN = 0,  // a value that we only know how to set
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

// A tween under way: its settings, and where it stands. All times count from its start, its delay included.
struct Tween::State {
  State(Referable& target, uint32_t parts, float length);
  State(const State&) = delete;
  virtual ~State();

  void GoTo(double time);
  void Rewind();  // for another repetition of the sequence that it belongs to
  void Settle();  // the statement that made it is over
  virtual void Kill() { isOver = true; }

  bool IsAlive() const { return !isOver && target; }
  bool IsOf(const Referable& targetOrId) const { return target == &targetOrId || id == &targetOrId; }
  double TotalLength() const;
  void Guarded(const std::function<void()>& step);  // an error in the step is logged and ends the tween

  Ref<Referable> target, id;
  const uint32_t targetSlot;
  uint32_t idSlot;        // the target's, if it has no id
  bool isListed = false;  // part of no other
  Answer<> onEnd;
  const uint32_t parts;
  Ease ease = Ease::OUT_QUAD;
  double length, delay = 0;
  int times = 1;
  bool usesRealTime = false;
  double started;       // by its clock
  uint64_t order = 0;   // of starts; the steps of a sequence have the sequence's own
  bool isFresh = true;  // its settings may still change

 protected:
  virtual void Start() {}       // of every repetition of the sequence around it
  virtual void Show(double) {}  // this many seconds into a repetition
  virtual void Restart() {}     // back to the start of a repetition
  virtual void FallSilent() { isSilent = true; }

  bool isSilent = false;  // moves nothing, but has its end in time

 private:
  void ClaimValue();
  bool Moves(const State& other) const;  // all that the other one moves
  void End();

  bool isUnderWay = false, isOver = false, isMover = false;
  int repetition = 0;
};

// Lets it run from now on.
Tween BeginTween(std::shared_ptr<Tween::State> tween);
