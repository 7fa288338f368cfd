#pragma once

#include <functional>

#include "core/Singleton.h"

// Calls a function after some seconds of game time: `Run(DelayedCall::Create(0.5f, [this] { Resume(); }))`. The call is
// cancelled if the component that runs it is destroyed, or if its object is hidden.
class DelayedCall {
 public:
  static Routine Create(float time, std::function<void()> func);
};

// Runs delayed calls that must happen even if their scene has ended.
class RoutineFunction : public PersistentSingleton<RoutineFunction> {
 public:
  void PlayAfterTime(float time, std::function<void()> func) { Run(DelayedCall::Create(time, std::move(func))); }
};
