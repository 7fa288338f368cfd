#pragma once

#include <functional>

#include "engine/scene/Component.h"
#include "songs/Song.h"

// The player watches an advertisement for a song: it counts towards the song's price, and buys one play in any case.
// `play` is dropped with its owner.
void WatchAdForSong(Component& owner, const SongPtr& song, std::function<void()> play);
