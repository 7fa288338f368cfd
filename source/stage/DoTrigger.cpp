#include "stage/DoTrigger.h"

REGISTER_TYPE(DoTrigger);

void DoTrigger::Describe(Type<DoTrigger>& type) { type.Action("Trigger", &DoTrigger::Trigger); }

void DoTrigger::FireAll(const std::vector<Ref<DoTrigger>>& triggers) {
  const std::vector<Ref<DoTrigger>> listed = triggers;  // a copy, because a trigger may change the list
  for (const Ref<DoTrigger>& trigger : listed)
    if (trigger) trigger->Trigger();
}
