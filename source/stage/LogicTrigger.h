#pragma once

#include "engine/scene/Callbacks.h"
#include "stage/DoTrigger.h"

// Calls what its data names: when it is fired, also while it is disabled, and at the steps of its own life.
class LogicTrigger : public DoTrigger {
 public:
  Callbacks onTrigger, onStart, onEnable, onDisable, onDestroy;

  void Trigger() override { onTrigger.Raise(); }

  void OnStart() override { onStart.Raise(); }
  void OnEnable() override { onEnable.Raise(); }
  void OnDisable() override { onDisable.Raise(); }
  void OnDestroy() override { onDestroy.Raise(); }
  static void Describe(Type<LogicTrigger>& type);
};
