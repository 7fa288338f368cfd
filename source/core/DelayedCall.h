#pragma once

#include <functional>

#include "core/Singleton.h"

// Something to do after some seconds of play: `Run(DelayedCall::Create(0.5f, [this] { Resume(); }))`. It belongs to the
// component that runs it and is dropped with it.
class DelayedCall {
 public:
  static Routine Create(float time, std::function<void()> func);
};

// The same for calls that outlive their scene.
class RoutineFunction : public PersistentSingleton<RoutineFunction> {
 public:
  void PlayAfterTime(float time, std::function<void()> func) { Run(DelayedCall::Create(time, std::move(func))); }
};
