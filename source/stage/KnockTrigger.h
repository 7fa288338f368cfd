#pragma once

#include "stage/DoTrigger.h"

// Makes parts of the HUD jump, as if something on the stage had hit them. These parts subscribe to onKnock.
class KnockTrigger : public DoTrigger {
 public:
  static inline Event<> onKnock;

  void Trigger() override { onKnock.Raise(); }
  static void Describe(Type<KnockTrigger>& type) { type.Base<DoTrigger>(); }
};
