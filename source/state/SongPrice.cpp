#include "state/SongPrice.h"

#include "songs/Song.h"
#include "state/GameStatic.h"
#include "state/LevelController.h"

namespace SongPrice {

static int Price(const Song& song) {
  return song.IsOnline ? song.costAds : GameStatic::getNumberAdsNeedToUnLock(GameStatic::getTotalNumberSongUnlock());
}

bool IsSold() {
  const GameMode mode = LevelController::ins->gameMode;
  return mode == GameMode::FreePlay || mode == GameMode::FreePlayNoteUp || mode == GameMode::SkipballFreePlay ||
         mode == GameMode::FreePlayShottingGame;
}

int AdsRemaining(const Song& song) {
  return song.unlock ? 0 : Price(song) - GameStatic::getNumberAdsOfSong(LevelController::GetSongIdKey(song.id));
}

bool IsUnlocked(const Song& song) {
  return AdsRemaining(song) <= 0 || GameStatic::isSongUnlock(LevelController::GetSongIdKey(song.id));
}

bool PayOneAd(const Song& song) {
  const std::string key = LevelController::GetSongIdKey(song.id);
  const int watched = GameStatic::getNumberAdsOfSong(key) + 1;
  GameStatic::setNumberAdsOfSong(key, watched);
  if (watched < Price(song)) return false;
  GameStatic::setSongStatus(key, 1);
  GameStatic::setLastSongsUnlock(song.id);
  GameStatic::countTotalNumberSongUnlock();
  return true;
}

}  // namespace SongPrice
