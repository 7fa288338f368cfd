#pragma once

class Song;

// What a song costs in advertisements in the present mode. One test of the lock for every screen: a song with nothing left
// to pay is open, whatever has been saved.
namespace SongPrice {

bool IsSold();  // some modes open their songs without advertisements
bool IsUnlocked(const Song& song);
int AdsRemaining(const Song& song);
bool PayOneAd(const Song& song);  // true: that opened it

}  // namespace SongPrice
