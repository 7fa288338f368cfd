#pragma once

#include "engine/scene/Callbacks.h"
#include "stage/DoTrigger.h"

// Runs actions that are set in the stage's data. Each call of Trigger runs the list onTrigger, even while this component is
// disabled. The other lists run when the component starts, is enabled, is disabled or is destroyed.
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
