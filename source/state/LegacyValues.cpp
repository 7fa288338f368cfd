#include "state/LegacyValues.h"

#include <algorithm>

#include "core/DownloadedFiles.h"
#include "core/GameUtils.h"
#include "core/StringUtils.h"
#include "engine/Engine.h"
#include "engine/files/Preferences.h"
#include "engine/platform/PlatformServices.h"
#include "songs/LevelChart.h"
#include "state/GameStatic.h"
#include "state/LevelController.h"
#include "state/stores/BinaryFileStore.h"

static constexpr const char *ALL_SONGS = "list_all_songs_from_server", *NEW_SONGS = "list_new_songs_from_server";
static constexpr const char* BOUGHT_COINS = "log_buy_coin_data";

static Json ReadSaved(const std::string& key) {
  const std::string text = Saved::Text(key);
  if (text.empty()) return {};
  try {
    return Json::Parse(text);
  } catch (const JsonError& error) {
    Log::Warning("the saved value \"{}\" can't be read: {}", key, error.what());
    return {};
  }
}

Json LegacyValues::getSongInfo(Id song) { return ReadSaved("song_info_" + song); }

void LegacyValues::SetListAllSongsFromServer(const Ids& songs) { BinaryFileStore::Instance().Save(songs, ALL_SONGS); }
LegacyValues::Ids LegacyValues::GetListAllSongsFromServer() { return BinaryFileStore::Instance().Load<Ids>(ALL_SONGS); }
void LegacyValues::SetListNewSongsFromServer(const Ids& songs) { BinaryFileStore::Instance().Save(songs, NEW_SONGS); }
LegacyValues::Ids LegacyValues::GetListNewSongsFromServer() { return BinaryFileStore::Instance().Load<Ids>(NEW_SONGS); }

LegacyValues::Ids LegacyValues::getListSongsExtra() { return StringUtils::Split(Saved::Text("list_song_extra_id"), ','); }
LegacyValues::Ids LegacyValues::getListNewSongs() { return StringUtils::Split(Saved::Text("list_new_song_id"), ','); }
LegacyValues::Ids LegacyValues::getListLastSongsUnlock() {
  return StringUtils::Split(Saved::Text("last_songs_unlock"), ',');
}

void LegacyValues::addSongExtra(Id song) {
  Ids songs = getListSongsExtra();
  songs.push_back(song);
  setListSongsExtra(StringUtils::Join(songs, ","));
  SetRecentAddNewSongsFlag(1);
}

int LegacyValues::GetSongIndex(Id song) {
  const Songs& songs = LevelController::ins->listSong;
  const auto found = std::ranges::find(songs, song, &Song::id);
  return found == songs.end() ? -1 : static_cast<int>(found - songs.begin());
}

// Returns the song that is `step` places after `song` in the list, or null if there is none.
static SongPtr Neighbour(const std::string& song, int step) {
  const Songs& songs = LevelController::ins->listSong;
  const int place = LegacyValues::GetSongIndex(song), wanted = place + step;
  return place < 0 || wanted < 0 || wanted >= std::ssize(songs) ? nullptr : songs[static_cast<size_t>(wanted)];
}
SongPtr LegacyValues::getNextSong(Id song) { return Neighbour(song, 1); }
SongPtr LegacyValues::getPreviousSong(Id song) { return Neighbour(song, -1); }

static int StarsOf(const SongPtr& song) { return song ? GameStatic::getHighScoreStar(song->id) : 0; }
int LegacyValues::getStarOfNextSong(Id song) { return StarsOf(getNextSong(song)); }
int LegacyValues::getStarOfLastSong(Id song) { return StarsOf(getPreviousSong(song)); }

static Songs SongsThatAre(bool unlocked) {
  Songs songs = LevelController::ins->listSong;
  std::erase_if(songs, [&](const SongPtr& song) { return GameStatic::isSongUnlock(song->id) != unlocked; });
  return songs;
}
Songs LegacyValues::getListSongUnLocked() { return SongsThatAre(true); }
Songs LegacyValues::getListSongLocked() { return SongsThatAre(false); }

LegacyValues::Ids LegacyValues::getListSongIDToUnlock(Id except, int count) {
  Ids ids;
  for (const SongPtr& song : getListSongLocked())
    if (song->id != except && static_cast<int>(ids.size()) < count) ids.push_back(song->id);
  return ids;
}

void LegacyValues::unlockRandomSong() {
  const Songs locked = getListSongLocked();
  if (locked.empty()) return;
  GameStatic::UnlockSong(engine->random.Pick(locked)->id);
  onSongUnlocked.Raise();
}

int LegacyValues::getNumberStarNeedToUnLock(int unlockedSongs) {
  for (const auto& row : GameConstants::STARS_TO_UNLOCK_TABLE)
    if (row.below > unlockedSongs) return row.price;
  return GameConstants::DEFAULT_STARS_TO_UNLOCK;
}

bool LegacyValues::saveHighScoreStar(Id scoreKey, int stars) {
  stars = std::min(stars, 3);
  if (stars <= GameStatic::getHighScoreStar(scoreKey)) return false;
  Saved::Write("high_score_star_" + scoreKey, stars);
  return true;
}

bool LegacyValues::hasSongData(Id song) {
  return GameUtils::ContainsIgnoreCase(listSongIds, song) || DownloadedFiles::Exists("/" + song + ".json");
}

void LegacyValues::UpdateNewSongData(SongData& database) {
  database.ResetSongList();
  for (const std::string& id : listSongIds) {
    const LevelChart chart(id, id);
    database.AddSong(chart.songName, chart.songId, chart.singer, id);
  }
}

bool LegacyValues::HasSongAudioFile(const Song& song) {
  return engine->files.Exists("MusicData/" + song.GetInstFileName() + ".mp3");
}

void LegacyValues::PlaySong(const Song& song, const std::function<void()>& whenReady) {
  const auto isPackaged = [&](const std::string& name, const char* ending) {
    return engine->resources.FindFile(name, {ending}).has_value();
  };
  const bool hasData = !song.hasSongData || hasSongData(song.id) || isPackaged("Level/" + song.GetFileId(), ".json");
  const bool hasAudio = song.IsOnline || HasSongAudioFile(song) || isPackaged("MusicData/" + song.GetInstFileName(), ".mp3");
  Log::Info("isSongDataReady :: {} -- isSongAudioReady :: {}", hasData, hasAudio);
  if (hasData && hasAudio)
    whenReady();
  else
    Log::Error("the {} of {} is missing", hasData ? "music" : "chart", song.id);
}

int LegacyValues::addDiamond(int diamonds) {
  Saved::Write("num_diamond", ClampToInt(1.0 * getNumDiamond() + diamonds));
  return getNumDiamond();
}

bool LegacyValues::saveHighNumber(int number) {
  if (number <= getHighNumber()) return false;
  Saved::Write("high_number", number);
  return true;
}

void LegacyValues::logBuyCoin(Id pack, int coinsAdded, int coins, Id transaction) {
  Json log = getLogBuyCoinData();
  log.Add(
      Json::Members{{"pack_id", pack}, {"coin_add", coinsAdded}, {"player_coin", coins}, {"transaction_id", transaction}});
  Saved::Write(BOUGHT_COINS, log.Write());
}
Json LegacyValues::getLogBuyCoinData() {
  const Json log = ReadSaved(BOUGHT_COINS);
  return log.IsList() ? log : Json(Json::List());
}
void LegacyValues::clearLogBuyCoinData() { engine->preferences.Delete(BOUGHT_COINS); }

void LegacyValues::openStore() { engine->platform.links->Open(GameConstants::STORE_URL); }

void LegacyValues::ConnectToGooglePlayService() {
  if (IsConnectedGooglePlayService) return;
  engine->platform.games->SignIn({LevelController::ins.get(), [](bool isConnected) {
                                    Log::Info("Connected to google play service :: {}", isConnected ? "True" : "False");
                                    IsConnectedGooglePlayService = isConnected;
                                  }});
}
