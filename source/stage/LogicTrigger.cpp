#include "stage/LogicTrigger.h"

REGISTER_TYPE(LogicTrigger);

void LogicTrigger::Describe(Type<LogicTrigger>& type) {
  type.Base<DoTrigger>()
      .Field("OnTrigger", &LogicTrigger::onTrigger)
      .Field("OnStart", &LogicTrigger::onStart)
      .Field("OnEnableEvent", &LogicTrigger::onEnable)
      .Field("OnDisableEvent", &LogicTrigger::onDisable)
      .Field("OnDestroyEvent", &LogicTrigger::onDestroy);
}
