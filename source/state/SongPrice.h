#pragma once

#include "songs/Song.h"

// A locked song as its button showed it when it was pressed. By the time the advertisement ends, the button may have gone
// or stand for another song.
struct SongOffer {
  SongPtr song;
  std::string key;  // its lock and what has been paid stand under this
  int price = 0;    // in advertisements, with those that have been watched
};

// What a song costs in advertisements in the present mode. One test of the lock for every screen: a song with nothing left
// to pay is open, whatever has been saved.
namespace SongPrice {

bool IsSold();  // some modes open their songs without advertisements
bool IsUnlocked(const Song& song);
int AdsRemaining(const Song& song);
SongOffer OfferOf(const SongPtr& song);
bool PayOneAd(const SongOffer& offer);  // true: that opened it

}  // namespace SongPrice
