#pragma once

#include <functional>
#include <optional>
#include <string>

#include "engine/scene/Component.h"
#include "state/SongPrice.h"

// The player watches an advertisement for something. What can only happen on `screen` is dropped with it, so that is never a
// row or a cell: those may go, or show something else by then.

// It counts towards the song's price, whatever has become of the screen, and buys one play in any case. `event` is reported.
void WatchAdForSong(Component& screen, const SongOffer& offer, const std::string& event, std::function<void()> play);
void WatchAdForSong(Component& screen, const SongPtr& song, std::function<void()> play);  // on the screens after a song

inline constexpr const char* NO_ADS = "No ads! Please try again later!";

// What one watched advertisement opens for good.
struct LockedByAd {
  std::function<void()> unlock;
  std::string event = {};                  // what is reported,
  std::optional<int> value = {};           // with which number,
  std::string onNoAd = NO_ADS, onSkipped;  // and what the player is told; empty: nothing
};

// It is unlocked in any case; `then`, which shows and uses it, only on `screen`.
void UnlockByAd(Component& screen, const LockedByAd& locked, std::function<void()> then);

// It buys something once. Whoever skips it is told so.
void WatchAdOnce(Component& screen, std::function<void()> then, const char* whenSkipped);
