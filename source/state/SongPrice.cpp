#include "state/SongPrice.h"

#include "engine/base/Numbers.h"
#include "state/GameStatic.h"
#include "state/LevelController.h"
#include "state/PlayMode.h"

namespace SongPrice {

static int Price(const Song& song) {
  return song.IsOnline ? song.costAds : GameStatic::getNumberAdsNeedToUnLock(GameStatic::getTotalNumberSongUnlock());
}

bool ModeHasPrices() { return PlayMode::Of(LevelController::ins->gameMode).sellsSongs; }

int AdsRemaining(const Song& song) {
  const double watched = GameStatic::getNumberAdsOfSong(LevelController::GetSongIdKey(song.id));
  return song.unlock ? 0 : ClampToInt(Price(song) - watched);
}

bool IsUnlocked(const Song& song) {
  return AdsRemaining(song) <= 0 || GameStatic::isSongUnlock(LevelController::GetSongIdKey(song.id));
}

SongOffer GetOffer(const SongPtr& song) { return {song, LevelController::GetSongIdKey(song->id), Price(*song)}; }

bool CountWatchedAd(const SongOffer& offer) {
  const int watched = ClampToInt(GameStatic::getNumberAdsOfSong(offer.key) + 1.0);
  GameStatic::setNumberAdsOfSong(offer.key, watched);
  if (watched < offer.price) return false;
  GameStatic::setSongStatus(offer.key, 1);
  GameStatic::setLastSongsUnlock(offer.song->id);
  GameStatic::countTotalNumberSongUnlock();
  return true;
}

}  // namespace SongPrice
