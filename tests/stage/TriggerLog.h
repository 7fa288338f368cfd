#pragma once

#include <string>

#include "stage/DoTrigger.h"

// Records calls: a dot for each call of Trigger, and the word for each call of Say.
struct TriggerLog : DoTrigger {
  std::string heard;
  void Trigger() override { heard += "."; }
  void Say(const std::string& word) { heard += word + " "; }
  static void Describe(Type<TriggerLog>& type);
};
