#include "engine/scene/Routine.h"

#include "engine/scene/Component.h"
#include "engine/scene/SceneObject.h"

Routine::Handle Routine::await_suspend(Handle waiting) {
  RoutineState& state = *waiting.promise().state;
  handle.promise().state = &state;
  handle.promise().waiting = waiting;
  state.current = handle;
  return handle;
}

void Routine::await_resume() const {
  if (handle && handle.promise().error) std::rethrow_exception(handle.promise().error);
}

void Routine::promise_type::unhandled_exception() { error = std::current_exception(); }

Wait::~Wait() = default;

void Wait::await_suspend(Routine::Handle routine) {
  RoutineState& state = *routine.promise().state;
  state.wait = this;
  Begin(*state.clock);
}

void NextFrame::Begin(const Clock& clock) { frame = clock.frame; }
bool NextFrame::IsOver(const Clock& clock) { return clock.frame != frame; }
bool EndOfFrame::IsOver(const Clock&) { return true; }
bool FixedStep::IsOver(const Clock&) { return true; }
bool Until::IsOver(const Clock&) { return test(); }

void Seconds::Begin(const Clock& clock) {
  NextFrame::Begin(clock);
  end = clock.game + seconds;
}
bool Seconds::IsOver(const Clock& clock) { return NextFrame::IsOver(clock) && clock.game >= end; }

void RealSeconds::Begin(const Clock& clock) {
  NextFrame::Begin(clock);
  end = clock.real + seconds;
}
bool RealSeconds::IsOver(const Clock& clock) { return NextFrame::IsOver(clock) && clock.real >= end; }

bool RunningRoutine::IsRunning() const {
  const auto running = state.lock();
  return running && !running->HasEnded();
}

void RunningRoutine::Stop() {
  if (const auto running = state.lock()) running->isStopped = true;
}

RoutineState::RoutineState(Component& owner, Routine routine)
    : owner(&owner), ownerSlot(owner.Slot()), routine(std::move(routine)) {}
bool RoutineState::HasEnded() const { return isStopped || !owner; }

Routines::Routines(const Clock& clock) : clock(clock) {}
Routines::~Routines() = default;

RunningRoutine Routines::Start(Component& owner, Routine routine) {
  RunningRoutine handle;
  if (!owner.Object().IsActive()) {
    Log::Error("{}: a hidden object can't start a routine", owner.Path());
    return handle;
  }
  const auto state = std::make_shared<RoutineState>(owner, std::move(routine));
  state->clock = &clock;
  state->current = state->routine.handle;
  state->current.promise().state = state.get();
  handle.state = state;
  running.push_back(state);
  byOwner.Add(state->ownerSlot, state);
  Resume(state);
  return handle;
}

void Routines::StopAllOf(const Component& owner) {
  for (const auto& state : byOwner.Of(owner.Slot()))
    if (state->owner == &owner) state->isStopped = true;
}

void Routines::Step(Wait::Phase phase) {
  for (size_t i = 0, count = running.size(); i < count; ++i) {
    const auto state = running[i];
    if (state->HasEnded() || state->isResuming || !state->wait || state->wait->phase != phase) continue;
    bool isOver = true;
    try {
      isOver = state->wait->IsOver(clock);
    } catch (...) {
      state->wait->error = std::current_exception();
    }
    if (isOver && !state->HasEnded()) Resume(state);
  }
}

void Routines::Resume(const std::shared_ptr<RoutineState>& state) {
  state->wait = nullptr;
  state->isResuming = true;
  state->current.resume();
  state->isResuming = false;
  if (!state->routine.handle.done()) return;
  state->isStopped = true;
  if (!state->routine.handle.promise().error || !state->owner) return;
  TryCall(*state->owner, [&] { std::rethrow_exception(state->routine.handle.promise().error); });
}

// Removes ended routines from the list before it destroys them, because the destructors of their local variables may start
// or stop other routines.
void Routines::DestroyEnded() {
  std::vector<std::shared_ptr<RoutineState>> ended;
  std::erase_if(running, [&](const auto& state) {
    if (!state->HasEnded() || state->isResuming) return false;
    ended.push_back(state);
    byOwner.Remove(state->ownerSlot, state);
    return true;
  });
}
