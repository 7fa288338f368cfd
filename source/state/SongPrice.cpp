#include "state/SongPrice.h"

#include "engine/base/Numbers.h"
#include "songs/Song.h"
#include "state/GameStatic.h"
#include "state/LevelController.h"
#include "state/PlayMode.h"

namespace SongPrice {

static int Price(const Song& song) {
  return song.IsOnline ? song.costAds : GameStatic::getNumberAdsNeedToUnLock(GameStatic::getTotalNumberSongUnlock());
}

bool IsSold() { return PlayMode::Of(LevelController::ins->gameMode).sellsSongs; }

int AdsRemaining(const Song& song) {
  return song.unlock ? 0 : Price(song) - GameStatic::getNumberAdsOfSong(LevelController::GetSongIdKey(song.id));
}

bool IsUnlocked(const Song& song) {
  return AdsRemaining(song) <= 0 || GameStatic::isSongUnlock(LevelController::GetSongIdKey(song.id));
}

bool PayOneAd(const Song& song) {
  const std::string key = LevelController::GetSongIdKey(song.id);
  const int watched = ToWhole(GameStatic::getNumberAdsOfSong(key) + 1.0);
  GameStatic::setNumberAdsOfSong(key, watched);
  if (watched < Price(song)) return false;
  GameStatic::setSongStatus(key, 1);
  GameStatic::setLastSongsUnlock(song.id);
  GameStatic::countTotalNumberSongUnlock();
  return true;
}

}  // namespace SongPrice
