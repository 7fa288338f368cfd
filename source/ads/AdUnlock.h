#pragma once

#include <functional>
#include <optional>
#include <string>

#include "engine/scene/Component.h"
#include "state/SongPrice.h"

// The functions in this file show an advertisement, and give the player something in return, such as a song. When the
// advertisement has been watched, they call `play` or `then`, unless `screen` has been destroyed meanwhile. Never pass a row
// or cell of a list as `screen`, because the list may remove it or use it for another item during the advertisement.

// Shows an advertisement that pays for playing the song once, and then calls `play`, which starts the song. Each
// advertisement also counts towards unlocking the song for good, even if `screen` has been destroyed. `event` is sent to
// analytics.
void WatchAdForSong(Component& screen, const SongOffer& offer, const std::string& event, std::function<void()> play);
void WatchAdForSong(Component& screen, const SongPtr& song, std::function<void()> play);  // used by the result screens

inline constexpr const char* NO_ADS = "No ads! Please try again later!";

// Something that one watched advertisement unlocks for good.
struct LockedByAd {
  std::function<void()> unlock;
  std::string event = {};         // name of the analytics event to send; empty: none
  std::optional<int> value = {};  // a number to send with the analytics event
  // Messages to the player: onNoAd if no advertisement is available, onSkipped if the player skips it. Empty: no message.
  std::string onNoAd = NO_ADS, onSkipped;
};

// Shows an advertisement. If the player watches it, `locked.unlock` is always called. `then`, which shows or uses what was
// unlocked, is only called if `screen` still exists.
void UnlockByAd(Component& screen, const LockedByAd& locked, std::function<void()> then);

// Shows an advertisement that pays for a single use of something, and calls `then` if it was watched. Players who skip the
// advertisement see the message `whenSkipped`.
void WatchAdOnce(Component& screen, std::function<void()> then, const char* whenSkipped);
