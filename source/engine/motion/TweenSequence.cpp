#include <algorithm>
#include <limits>

#include "engine/Engine.h"
#include "engine/motion/TweenState.h"

namespace {

struct SequenceState : Tween::State {
  struct Step {
    double start;
    std::shared_ptr<State> tween;
  };

  explicit SequenceState(Referable& owner) : State(owner, Part::UNKNOWN, 0) { isBeingSetUp = false; }

  void Put(double start, std::shared_ptr<State> tween) {
    tween->isBeingSetUp = false;
    lastStart = start;
    length = std::max(length, start + tween->TotalLength());
    steps.push_back({start, std::move(tween)});
  }

  // Moves all steps to this time. At the end of the sequence, completes every step: a rounding error could otherwise leave a
  // step just before its end.
  void Show(double time) override {
    for (size_t i = 0; i < steps.size() && IsAlive(); ++i) {
      const Step step = steps[i];
      if (time < step.start) continue;
      step.tween->order = order;
      step.tween->GoTo(time < length ? time - step.start : std::numeric_limits<double>::max());
    }
  }
  void Restart() override {
    for (size_t i = steps.size(); i-- > 0;) steps[i].tween->Rewind();
  }
  void Kill() override {
    State::Kill();
    for (const Step& step : steps)
      if (step.tween->IsAlive()) step.tween->Kill();
  }

  std::vector<Step> steps;
  double lastStart = 0;
};

}  // namespace

Sequence::Sequence(Referable& owner) : Tween(BeginTween(std::make_shared<SequenceState>(owner))) {}

static SequenceState& Steps(const std::shared_ptr<Tween::State>& state) { return static_cast<SequenceState&>(*state); }

// Removes a tween from the list of running tweens, because its sequence updates it from now on.
static std::shared_ptr<Tween::State> TakeOver(std::shared_ptr<Tween::State> tween) {
  engine->tweens.Remove(tween);
  return tween;
}

Sequence& Sequence::Append(Tween tween) {
  SequenceState& steps = Steps(state);
  steps.Put(steps.length, TakeOver(tween.state));
  return *this;
}

Sequence& Sequence::Join(Tween tween) {
  SequenceState& steps = Steps(state);
  steps.Put(steps.lastStart, TakeOver(tween.state));
  return *this;
}

Sequence& Sequence::Wait(float seconds) {
  SequenceState& steps = Steps(state);
  steps.lastStart = steps.length;
  steps.length += seconds;
  return *this;
}

Sequence& Sequence::Then(std::function<void()> call) {
  SequenceState& steps = Steps(state);
  auto step = std::make_shared<State>(*steps.target, Part::UNKNOWN, 0);
  step->onEnd = {steps.target.get(), std::move(call)};
  steps.Put(steps.length, std::move(step));
  return *this;
}
