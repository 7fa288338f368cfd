#pragma once

#include "engine/scene/Callbacks.h"
#include "stage/DoTrigger.h"

// Calls actions when it is fired, starts, or is enabled, disabled or destroyed. The actions are set in the stage's data. The
// trigger can be fired even while it is disabled.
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
