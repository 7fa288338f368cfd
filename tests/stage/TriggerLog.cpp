#include "stage/TriggerLog.h"

void TriggerLog::Describe(Type<TriggerLog>& type) { type.Base<DoTrigger>().Action("Say", &TriggerLog::Say); }
REGISTER_TYPE(TriggerLog);
