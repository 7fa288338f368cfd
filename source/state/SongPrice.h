#pragma once

#include "songs/Song.h"

// A locked song for which the player watches an advertisement. The values are copied before the advertisement starts,
// because the list may use the song's row for another song meanwhile.
struct SongOffer {
  SongPtr song;
  std::string key;  // the song's lock and its number of watched advertisements are saved under this key
  int price = 0;    // number of advertisements, including those already watched
};

// How many advertisements a player must watch to unlock a song in the current mode. If none are left to watch, the song is
// unlocked, even if it isn't saved as unlocked.
namespace SongPrice {

bool ModeHasPrices();  // whether players of the current mode unlock songs by watching advertisements
bool IsUnlocked(const Song& song);
int AdsRemaining(const Song& song);
SongOffer OfferOf(const SongPtr& song);
bool PayOneAd(const SongOffer& offer);  // counts a watched advertisement; returns true if it unlocks the song

}  // namespace SongPrice
