#pragma once

#include <string>

#include "stage/DoTrigger.h"

// Remembers that it was fired, and what data told it.
struct Gong : DoTrigger {
  std::string heard;
  void Trigger() override { heard += "."; }
  void Say(const std::string& word) { heard += word + " "; }
  static void Describe(Type<Gong>& type);
};
