#pragma once

#include <functional>
#include <optional>
#include <string>

#include "engine/scene/Component.h"
#include "state/SongPrice.h"

// The functions in this file show an advertisement, and give the player something in return, such as a song. Each takes a
// callback, `play` or `then`, which is called after the advertisement was watched, unless `screen` has been destroyed by
// then. Never pass a row or cell of a list as `screen`, because the list may remove it or use it for another item during the
// advertisement.

// Shows an advertisement that pays for playing the song once, and then calls `play`, which starts the song. The
// advertisement also counts towards the number that unlocks the song for good, even if `screen` has been destroyed. `event`
// is sent to analytics.
void WatchAdForSong(Component& screen, const SongOffer& offer, const std::string& event, std::function<void()> play);
void WatchAdForSong(Component& screen, const SongPtr& song, std::function<void()> play);  // for the result screens

inline constexpr const char* NO_ADS = "No ads! Please try again later!";

// Something that one watched advertisement unlocks for good.
struct LockedByAd {
  std::function<void()> unlock;
  std::string event = {};         // for analytics; empty: none
  std::optional<int> value = {};  // a number to send with the analytics event
  // Messages to the player: onNoAd if no advertisement is available, onSkipped if the player skips it. Empty: no message.
  std::string onNoAd = NO_ADS, onSkipped;
};

// Shows an advertisement, and calls `locked.unlock` if it was watched, even if `screen` is gone. `then` shows or uses what
// was unlocked.
void UnlockByAd(Component& screen, const LockedByAd& locked, std::function<void()> then);

// Shows an advertisement that pays for a single use of something. Players who skip it see `whenSkipped` in a toast.
void WatchAdOnce(Component& screen, std::function<void()> then, const char* whenSkipped);
