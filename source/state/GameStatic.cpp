#include "state/GameStatic.h"

#include <algorithm>
#include <set>

#include "core/StringUtils.h"
#include "engine/base/Numbers.h"
#include "state/LevelController.h"
#include "state/Saved.h"
#include "state/SongPrice.h"
#include "tuning/GameConstants.h"

// Prefixes of the keys under which a song's values are saved. The song's key follows, as in "high_score_tutorial".
static const std::string UNLOCKED = "unlock_song_", ADS = "ads_song_", HIGH_SCORE = "high_score_",
                         STARS = "high_score_star_", INFO = "song_info_";
static constexpr const char* UNLOCKED_COUNT = "total_number_song_unlock";
static constexpr const char* LAST_UNLOCKED = "last_songs_unlock";

bool GameStatic::isSongUnlock(const std::string& songKey) { return Saved::Int(UNLOCKED + songKey) > 0; }
void GameStatic::setSongStatus(const std::string& songKey, int status) { Saved::Write(UNLOCKED + songKey, status); }

void GameStatic::UnlockSong(const std::string& songKey) {
  setSongStatus(songKey, 1);
  setLastSongsUnlock(songKey);
  countTotalNumberSongUnlock();
}

int GameStatic::getNumberAdsOfSong(const std::string& songKey) { return Saved::Int(ADS + songKey); }
void GameStatic::setNumberAdsOfSong(const std::string& songKey, int count) { Saved::Write(ADS + songKey, count); }
int GameStatic::getTotalNumberSongUnlock() { return Saved::Int(UNLOCKED_COUNT); }
void GameStatic::setTotalNumberSongUnlock(int count) { Saved::Write(UNLOCKED_COUNT, count); }
void GameStatic::countTotalNumberSongUnlock() { setTotalNumberSongUnlock(ClampToInt(getTotalNumberSongUnlock() + 1.0)); }

int GameStatic::getNumberAdsNeedToUnLock(int unlockedSongs) {
  for (const auto& row : GameConstants::ADS_TO_UNLOCK_TABLE)
    if (row.below > unlockedSongs) return row.price;
  return GameConstants::DEFAULT_ADS_TO_UNLOCK;
}

void GameStatic::setLastSongsUnlock(const std::string& songKey) {
  std::vector<std::string> songs = StringUtils::Split(Saved::Text(LAST_UNLOCKED), ',');
  if (songs.size() >= GameConstants::MAX_LAST_UNLOCKED_SONGS) songs.erase(songs.begin());
  songs.push_back(songKey);
  Saved::Write(LAST_UNLOCKED, StringUtils::Join(songs, ","));
}

int GameStatic::getHighScore(const std::string& scoreKey) { return Saved::Int(HIGH_SCORE + scoreKey); }

static std::set<std::string> newHighScores;

bool GameStatic::saveHighScore(const std::string& scoreKey, int score) {
  newHighScores.erase(scoreKey);
  if (score <= getHighScore(scoreKey)) return false;
  Saved::Write(HIGH_SCORE + scoreKey, score);
  newHighScores.insert(scoreKey);
  return true;
}

bool GameStatic::isNewHighScore(const std::string& scoreKey) { return newHighScores.contains(scoreKey); }

int GameStatic::getHighScoreStar(const std::string& scoreKey) { return Saved::Int(STARS + scoreKey); }
bool GameStatic::isFavoriteSong(const std::string& songKey) { return Saved::Int(Song::FAVORITE + songKey) > 0; }
void GameStatic::setFavoriteSong(const std::string& songKey, bool isFavorite) {
  Saved::Write(Song::FAVORITE + songKey, isFavorite ? 1 : 0);
}

void GameStatic::setSongInfo(const std::string& songId, const std::string& json) { Saved::Write(INFO + songId, json); }
bool GameStatic::isRemoveAds() { return Saved::Int("remove_ads") > 0; }

SongPtr GameStatic::getSongByID(const std::string& songId) { return LevelController::ins->GetSong(songId); }

int GameStatic::getFirstSongLock() {
  const Songs& songs = LevelController::ins->listSong;
  const auto locked = std::ranges::find_if(songs, [](const SongPtr& song) { return !SongPrice::IsUnlocked(*song); });
  return locked == songs.end() ? 0 : std::max(0, static_cast<int>(locked - songs.begin()) - 1);
}

void GameStatic::Describe(Type<GameStatic>& type) {
  type.Field("currentScreen", &GameStatic::currentScreen).Field("songData", &GameStatic::songData);
}
REGISTER_TYPE(GameStatic);
