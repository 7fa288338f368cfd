#pragma once

#include "stage/DoTrigger.h"

// Somebody on the stage knocks against what lies over the song. Whoever shows such a thing hears of it.
class KnockTrigger : public DoTrigger {
 public:
  static inline Event<> onKnock;

  void Trigger() override { onKnock.Raise(); }
  static void Describe(Type<KnockTrigger>& type) { type.Base<DoTrigger>(); }
};
