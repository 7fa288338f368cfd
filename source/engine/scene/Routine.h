#pragma once

#include <coroutine>
#include <exception>
#include <functional>
#include <memory>
#include <utility>
#include <vector>

#include "engine/base/Clock.h"
#include "engine/base/ItemsByOwner.h"
#include "engine/base/Ref.h"

class Component;

// A coroutine, for everything that takes longer than a frame:
//
//   Routine RevivePanel::CountDown() {
//     for (int left = seconds; left > 0 && !answered; --left) {
//       label->text = std::to_string(left);
//       co_await Seconds(1);
//     }
//     Answer(false);
//   }
//
// It does nothing until a component runs it (`Run(CountDown())`) or another routine awaits it. Write routines as member
// functions with arguments by value, never as lambdas with captures: captures are destroyed before the first wait ends.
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

  // Awaiting a routine runs it to its end. If it throws, the routine that awaits it gets the exception.
  bool await_ready() const { return !handle || handle.done(); }
  Handle await_suspend(Handle waiting);
  void await_resume() const;

 private:
  friend class Routines;
  explicit Routine(Handle handle) : handle(handle) {}

  Handle handle;
};

// The base class of everything that a routine can await, except for other routines. The awaiting coroutine stores the Wait
// until it is over.
class Wait {
 public:
  enum class Phase { FRAME, FIXED_STEP, END_OF_FRAME };

  explicit Wait(Phase phase = Phase::FRAME) : phase(phase) {}
  virtual ~Wait();
  virtual void Begin(const Clock&) {}
  virtual bool IsOver(const Clock& clock) = 0;  // called once per frame or fixed step (see `phase`) until it returns true

  bool await_ready() const { return false; }
  void await_suspend(Routine::Handle routine);
  void await_resume() const {
    if (error) std::rethrow_exception(error);
  }

  const Phase phase;

 private:
  friend class Routines;
  std::exception_ptr error;  // an exception that IsOver has thrown; await_resume throws it again in the waiting routine
};

class NextFrame : public Wait {
 public:
  using Wait::Wait;
  void Begin(const Clock& clock) override;
  bool IsOver(const Clock& clock) override;

 private:
  uint64_t frame = 0;
};

// Waits until this frame has been drawn.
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

// Waits for some seconds of game time, which stands still at time scale 0. Always waits at least until the next frame.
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

// Waits until `test` returns true. Calls it immediately, and then once a frame.
class Until : public Wait {
 public:
  explicit Until(std::function<bool()> test) : test(std::move(test)) {}
  bool await_ready() const { return test(); }
  bool IsOver(const Clock& clock) override;

 private:
  const std::function<bool()> test;
};

// A handle to a started routine, for stopping it. IsRunning is false once the routine has ended, for whatever reason.
class RunningRoutine {
 public:
  RunningRoutine() = default;
  bool IsRunning() const;
  void Stop();

 private:
  friend class Routines;
  std::weak_ptr<struct RoutineState> state;
};

// Runs all routines. Each belongs to a component and is stopped silently when that component is destroyed or its object is
// deactivated. A routine that deactivates or destroys its own object runs on to its next wait.
class Routines {
 public:
  explicit Routines(const Clock& clock);
  ~Routines();

  RunningRoutine Start(Component& owner, Routine routine);  // runs the routine up to its first wait, then returns
  void StopAllOf(const Component& owner);
  void Step(Wait::Phase phase);
  void DestroyEnded();  // destroys ended routines; call it between two Steps, before their components are freed
  size_t Count() const { return running.size(); }

 private:
  void Resume(const std::shared_ptr<RoutineState>& state);

  const Clock& clock;
  std::vector<std::shared_ptr<RoutineState>> running;
  ItemsByOwner<std::shared_ptr<RoutineState>> byOwner;  // all running routines, grouped by their component
};

struct RoutineState {
  RoutineState(Component& owner, Routine routine);
  bool HasEnded() const;

  Ref<Component> owner;
  const uint32_t ownerSlot;
  Routine routine;          // the started routine; it owns the routines that it awaits, so they are destroyed with it
  Routine::Handle current;  // the routine to continue: the started one, or the innermost one that it awaits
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
