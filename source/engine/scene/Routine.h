#pragma once

#include <coroutine>
#include <exception>
#include <functional>
#include <memory>
#include <utility>
#include <vector>

#include "engine/base/Belongings.h"
#include "engine/base/Clock.h"
#include "engine/base/Ref.h"

class Component;

// Everything that takes time is a routine: a coroutine that reads from top to bottom.
//
//   Routine RevivePanel::CountDown() {
//     for (int left = seconds; left > 0 && !answered; --left) {
//       label->text = std::to_string(left);
//       co_await Seconds(1);
//     }
//     Answer(false);
//   }
//
// It does nothing until a component runs it (`Run(CountDown())`) or another routine awaits it. It is a member function and
// takes its arguments by value; never make one of a lambda that captures, for the captures die before the first wait ends.
class [[nodiscard]] Routine {
 public:
  struct promise_type;
  using Handle = std::coroutine_handle<promise_type>;

  Routine(Routine&& other) noexcept : handle(std::exchange(other.handle, nullptr)) {}
  Routine& operator=(Routine&& other) noexcept {
    std::swap(handle, other.handle);
    return *this;
  }
  ~Routine() {
    if (handle) handle.destroy();
  }

  // Awaiting a routine runs it to its end; its errors reach the one that waits.
  bool await_ready() const { return !handle || handle.done(); }
  Handle await_suspend(Handle waiting);
  void await_resume() const;

 private:
  friend class Routines;
  explicit Routine(Handle handle) : handle(handle) {}

  Handle handle;
};

// What a routine waits for. One lives in the routine's own frame for as long as the wait lasts.
class Wait {
 public:
  enum class Phase { FRAME, FIXED_STEP, END_OF_FRAME };

  explicit Wait(Phase phase = Phase::FRAME) : phase(phase) {}
  virtual ~Wait();
  virtual void Begin(const Clock&) {}
  virtual bool IsOver(const Clock& clock) = 0;  // asked once in every such phase from now on

  bool await_ready() const { return false; }
  void await_suspend(Routine::Handle routine);
  void await_resume() const {
    if (error) std::rethrow_exception(error);
  }

  const Phase phase;

 private:
  friend class Routines;
  std::exception_ptr error;  // of IsOver; the routine that waits gets it
};

class NextFrame : public Wait {
 public:
  using Wait::Wait;
  void Begin(const Clock& clock) override;
  bool IsOver(const Clock& clock) override;

 private:
  uint64_t frame = 0;
};

// After the drawing of this frame.
class EndOfFrame : public Wait {
 public:
  EndOfFrame() : Wait(Phase::END_OF_FRAME) {}
  bool IsOver(const Clock& clock) override;
};

class FixedStep : public Wait {
 public:
  FixedStep() : Wait(Phase::FIXED_STEP) {}
  bool IsOver(const Clock& clock) override;
};

// Game time: stands still at time scale 0. Never over in the frame in which it began.
class Seconds : public NextFrame {
 public:
  explicit Seconds(double seconds) : seconds(seconds) {}
  void Begin(const Clock& clock) override;
  bool IsOver(const Clock& clock) override;

 private:
  const double seconds;
  double end = 0;
};

class RealSeconds : public NextFrame {
 public:
  explicit RealSeconds(double seconds) : seconds(seconds) {}
  void Begin(const Clock& clock) override;
  bool IsOver(const Clock& clock) override;

 private:
  const double seconds;
  double end = 0;
};

// Tests at once, and then once a frame.
class Until : public Wait {
 public:
  explicit Until(std::function<bool()> test) : test(std::move(test)) {}
  bool await_ready() const { return test(); }
  bool IsOver(const Clock& clock) override;

 private:
  const std::function<bool()> test;
};

// A routine under way, for whoever may want to stop it. Reads as ended once it has ended, for whatever reason.
class RunningRoutine {
 public:
  RunningRoutine() = default;
  bool IsRunning() const;
  void Stop();

 private:
  friend class Routines;
  std::weak_ptr<struct RoutineState> state;
};

// Runs them. A routine belongs to a component and ends silently when that component's object is deactivated or destroyed;
// if it does that itself, it runs on to its next wait.
class Routines {
 public:
  explicit Routines(const Clock& clock);
  ~Routines();

  RunningRoutine Start(Component& owner, Routine routine);  // the first step runs inside this call
  void StopAllOf(const Component& owner);
  void Step(Wait::Phase phase);
  void Sweep();  // lets go of what ended ones hold; between two steps, and before their owners' memory goes
  size_t Count() const { return running.size(); }

 private:
  void Resume(const std::shared_ptr<RoutineState>& state);

  const Clock& clock;
  std::vector<std::shared_ptr<RoutineState>> running;
  Belongings<std::shared_ptr<RoutineState>> belongings;  // of their owners
};

struct RoutineState {
  RoutineState(Component& owner, Routine routine);
  bool HasEnded() const;

  Ref<Component> owner;
  const uint32_t ownerSlot;
  Routine routine;          // the outermost one; those that it awaits live in its frame
  Routine::Handle current;  // the innermost one, which holds the wait
  Wait* wait = nullptr;
  const Clock* clock = nullptr;
  bool isResuming = false;
  bool isStopped = false;
};

struct Routine::promise_type {
  Routine get_return_object() { return Routine(Handle::from_promise(*this)); }
  std::suspend_always initial_suspend() noexcept { return {}; }
  auto final_suspend() noexcept {
    struct BackToWaiting {
      bool await_ready() noexcept { return false; }
      std::coroutine_handle<> await_suspend(Handle ended) noexcept {
        promise_type& promise = ended.promise();
        if (!promise.waiting) return std::noop_coroutine();
        promise.state->current = promise.waiting;
        return promise.waiting;
      }
      void await_resume() noexcept {}
    };
    return BackToWaiting();
  }
  void return_void() {}
  void unhandled_exception();

  RoutineState* state = nullptr;
  Handle waiting = nullptr;  // the routine that awaits this one
  std::exception_ptr error;
};
