#pragma once

#include <functional>
#include <string>

#include "engine/scene/Component.h"

// What one watched advertisement opens for good.
struct LockedByAd {
  std::string key;                     // the saved value that says so
  std::string event;                   // what is reported
  std::string onNoAd, onSkipped = {};  // what the player is told; empty: nothing
};

// `then` shows and uses what was opened. It is dropped with its owner, so that is the screen and never a row that a list may
// fill anew; what was paid for is unlocked in any case.
void UnlockByAd(Component& owner, const LockedByAd& locked, std::function<void()> then);
