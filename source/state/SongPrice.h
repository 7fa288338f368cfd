#pragma once

#include "songs/Song.h"

// A locked song for which the player watches an advertisement. The values are copied before the advertisement starts,
// because the list may use the song's row for another song meanwhile.
struct SongOffer {
  SongPtr song;
  std::string key;  // the song's lock and its number of watched advertisements are saved under this key
  int price = 0;    // number of advertisements, including those already watched
};

// The price of a song in the current mode: how many advertisements a player must watch to unlock it. A song is unlocked if
// it is saved as unlocked, or if the player has already watched enough advertisements.
namespace SongPrice {

bool ModeHasPrices();  // whether players of the current mode unlock songs by watching advertisements
bool IsUnlocked(const Song& song);
int AdsRemaining(const Song& song);
SongOffer GetOffer(const SongPtr& song);
bool CountWatchedAd(const SongOffer& offer);  // counts a watched advertisement; returns true if it unlocks the song

}  // namespace SongPrice
