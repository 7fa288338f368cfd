#pragma once

#include "stage/DoTrigger.h"

// Fires at a moment of the song.
class TimeMusicTrigger : public DoTrigger {
 public:
  virtual void SkipAll(float songTime) = 0;  // what should have happened before it never will
};
