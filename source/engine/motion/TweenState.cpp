#include "engine/motion/TweenState.h"

#include <algorithm>
#include <limits>

#include "engine/Engine.h"
#include "engine/base/Log.h"
#include "engine/scene/SceneObject.h"

Tween::State::State(Referable& target, uint32_t parts, float length)
    : target(target),
      targetSlot(target.Slot()),
      idSlot(targetSlot),
      parts(parts),
      length(std::max(length, 0.0f)),
      started(engine->clock.game) {}

void Tween::State::GoTo(double time) {
  isBeingSetUp = false;
  if (!IsAlive() || time < delay) return;
  const bool isNew = !std::exchange(isUnderWay, true);
  if (isNew) {
    ClaimValue();
    Start();
  }
  const double since = time - delay;
  for (; length > 0 && since >= length * (repetition + 1) && repetition + 1 != times; ++repetition) {
    Show(length);
    if (!IsAlive()) return;  // a callback may have killed this tween
    Restart();
  }
  const double now = std::min(since - length * repetition, length);
  if (isNew || length > 0) Show(now);
  if (now == length && times != FOREVER && IsAlive()) End();
}

void Tween::State::Rewind() {
  if (!isUnderWay || !target) return;
  Restart();
  isUnderWay = isOver = false;
  repetition = 0;
}

void Tween::State::FinishSetUp() {
  if (!std::exchange(isBeingSetUp, false) || length > 0 || delay > 0) return;
  isUnderWay = true;
  TryStep([this] {
    Start();
    Show(0);
  });
}

void Tween::State::End() {
  isOver = true;
  onEnd();
}

double Tween::State::TotalLength() const {
  return times == FOREVER ? std::numeric_limits<double>::infinity() : delay + length * times;
}

static std::string PathOf(const Referable* target) {
  if (const auto* component = dynamic_cast<const Component*>(target)) return component->Path();
  const auto* object = dynamic_cast<const SceneObject*>(target);
  return object ? object->Path() : "an unknown object";
}

void Tween::State::TryStep(const std::function<void()>& step) {
  try {
    step();
  } catch (const std::exception& error) {
    Log::Error("{}: a tween failed: {}", PathOf(onEnd.Receiver() ? onEnd.Receiver().get() : target.get()), error.what());
    Kill();
  }
}

// Returns the tweens that are changing a value, grouped by target.
static ItemsByOwner<Tween::State*>& Movers() {
  static auto* movers = new ItemsByOwner<Tween::State*>;  // never destroyed, because a tween may outlive everything else
  return *movers;
}

Tween::State::~State() {
  if (isMover) Movers().Remove(targetSlot, this);
}

bool Tween::State::Moves(const State& other) const { return (other.parts & ~parts) == 0; }

// Called when a tween starts to change a value. If several tweens change the same value, only the one that was started last
// has an effect; the others run on without changing it. A tween of 0 seconds sets its value once, and doesn't keep other
// tweens from changing it.
void Tween::State::ClaimValue() {
  isOverridden = false;
  if (order == 0) order = engine->tweens.NextOrder();
  if (parts == Part::UNKNOWN || length == 0) return;
  for (State* other : Movers().Of(targetSlot)) {
    if (!other->isUnderWay || !other->IsAlive() || other->isOverridden || other->target != target) continue;
    if (other->order < order && Moves(*other)) other->OnOverridden();
    if (other->order > order && other->Moves(*this)) isOverridden = true;
  }
  if (!std::exchange(isMover, true)) Movers().Add(targetSlot, this);
}
