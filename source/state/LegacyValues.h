#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/base/Event.h"
#include "engine/base/Json.h"
#include "engine/base/Numbers.h"
#include "songs/Song.h"
#include "state/Saved.h"
#include "tuning/GameConstants.h"

class SongData;

// Reads and writes values that earlier versions of the game saved. This version calls none of these functions, but the
// values are still on players' devices, so their keys must not be reused. GameStatic inherits the functions.
class LegacyValues {
 public:
  using Id = const std::string&;
  using Ids = std::vector<std::string>;

  // What earlier versions got from a server: the name and the singer of each song, and lists of songs
  static void setSingerName(Id song, Id name) { Saved::Write("singer_name_" + song, name); }
  static std::string getSingerName(Id song) { return Saved::Text("singer_name_" + song); }
  static void setSongName(Id song, Id name) { Saved::Write("song_name_" + song, name); }
  static std::string getSongName(Id song) { return Saved::Text("song_name_" + song); }
  static Json getSongInfo(Id song);  // null if the song's saved value is missing or damaged
  static void SetListAllSongsFromServer(const Ids& songs);
  static Ids GetListAllSongsFromServer();
  static void SetListNewSongsFromServer(const Ids& songs);
  static Ids GetListNewSongsFromServer();

  // Song lists: their versions, and the number of songs
  static void setupStatusListSong(int version) { Saved::Write("setup_song_data_version", version); }
  static bool isSetupStatusListSong(int version) { return Saved::Int("setup_song_data_version") >= version; }
  static void SetSongDataVersion(int version) { Saved::Write("song_data_version", version); }
  static int GetSongDataVersion() { return Saved::Int("song_data_version", GameConstants::DEFAULT_DATA_VERSION); }
  static void setListSongVersion(int version) { Saved::Write("list_song_version", version); }
  static int getListSongVersion() { return Saved::Int("list_song_version", GameConstants::DEFAULT_DATA_VERSION); }
  static void setNumberSongClient(int count) { Saved::Write("number_song_client", count); }
  static int getNumberSongClient() { return Saved::Int("number_song_client", GameConstants::DEFAULT_CLIENT_SONG_COUNT); }

  // The last song, and lists of new and unlocked songs
  static void setLastSongID(Id song) { Saved::Write("last_song_id", song); }
  static std::string getLastSongID() { return Saved::Text("last_song_id", GameConstants::DEFAULT_LAST_SONG_ID); }
  static Ids getListSongsExtra();
  static void setListSongsExtra(Id songs) { Saved::Write("list_song_extra_id", songs); }
  static void addSongExtra(Id song);
  static Ids getListNewSongs();
  static void setListNewSong(Id songs) { Saved::Write("list_new_song_id", songs); }
  static void SetRecentAddNewSongsFlag(int flag) { Saved::Write("recent_add_new_songs", flag); }
  static Ids getListLastSongsUnlock();
  static void setListLastSongsUnlock(Id songs) { Saved::Write("last_songs_unlock", songs); }

  // Functions that search LevelController's listSong, or unlock its songs
  static int GetSongIndex(Id song);  // -1: not in the list
  static SongPtr getNextSong(Id song);
  static SongPtr getPreviousSong(Id song);
  static int getStarOfNextSong(Id song);  // stars of the next song in the list; 0 if there is no next song
  static int getStarOfLastSong(Id song);  // stars of the previous song in the list; 0 if there is no previous song
  static Songs getListSongUnLocked();
  static Songs getListSongLocked();
  static Ids getListSongIDToUnlock(Id except, int count);
  static void unlockRandomSong();
  static inline Event<> onSongUnlocked;  // raised by unlockRandomSong, so that lists update
  static int getNumberStarNeedToUnLock(int unlockedSongs);
  static bool saveHighScoreStar(Id scoreKey, int stars);

  // Song files: charts and music
  static bool hasSongData(Id song);
  static inline Ids listSongIds;                      // ids of the songs whose charts are present
  static void UpdateNewSongData(SongData& database);  // replaces the songs in `database` with those in listSongIds
  static bool HasSongAudioFile(const Song& song);
  // Checks whether the song's chart and music are present. If so, calls `whenReady`, else logs which of them is missing.
  static void PlaySong(const Song& song, const std::function<void()>& whenReady);

  // What the player has collected: coins, diamonds and balls
  static int getPlayerCoin() { return Saved::Int("player_coin"); }
  static void setPlayerCoin(int coins) { Saved::Write("player_coin", coins); }
  static void addPlayerCoin(int coins) { setPlayerCoin(ClampToInt(1.0 * getPlayerCoin() + coins)); }
  static bool isInitPlayerCoin() { return Saved::Int("init_player_coin_status") > 0; }
  static void setInitPlayerCoinStatus(int status) { Saved::Write("init_player_coin_status", status); }
  static int getNumDiamond() { return Saved::Int("num_diamond"); }
  static int addDiamond(int diamonds);
  static int getHighNumber() { return Saved::Int("high_number"); }
  static bool saveHighNumber(int number);  // if the number is higher than the saved one, saves it and returns true
  static bool isUnlockBall(int ball) { return Saved::Int("unlock_ball_" + std::to_string(ball)) == 1; }
  static void unLockBall(int ball) { Saved::Write("unlock_ball_" + std::to_string(ball), 1); }
  static int getBallSelected() { return Saved::Int("ball_id"); }
  static void saveBallSelected(int ball) { Saved::Write("ball_id", ball); }
  static void logBuyCoin(Id pack, int coinsAdded, int coins, Id transaction);
  static Json getLogBuyCoinData();
  static void clearLogBuyCoinData();

  // Settings, flags and texts
  static bool isTutorial() { return Saved::Int("tutorial") == 1; }
  static void setTutorial(int flag) { Saved::Write("tutorial", flag); }
  static bool isSoundEnale() { return Saved::Int("sound", 1) == 1; }
  static void saveSoundSetting(int flag) { Saved::Write("sound", flag); }
  static bool isMusicEnale() { return Saved::Int("music", 1) == 1; }
  static void saveMusicSetting(int flag) { Saved::Write("music", flag); }
  static bool isBanned() { return Saved::Int("is_banned") == 1; }
  static void setBannedStatus(int flag) { Saved::Write("is_banned", flag); }
  static void setRemoveAdsFlag(int flag) { Saved::Write("remove_ads", flag); }
  static bool isClickAdsID(int ad) { return Saved::Int("click_ads_" + std::to_string(ad)) != 0; }
  static void setClickAdsID(int ad, int flag) { Saved::Write("click_ads_" + std::to_string(ad), flag); }
  static std::string getGameConfig() { return Saved::Text("game_config"); }
  static void SetGameConfig(Id text) { Saved::Write("game_config", text); }
  static std::string getGameData() { return Saved::Text("game_data"); }
  static void saveGameData(Id text) { Saved::Write("game_data", text); }
  static bool canContinue() { return !getGameData().empty(); }
  static std::string getOneSignalPlayerID() { return Saved::Text("one_signal_player_id"); }
  static void setOneSignalPlayerID(Id player) { Saved::Write("one_signal_player_id", player); }
  static void openStore();

  // Whether the player is signed in to the device's games service
  static inline bool IsConnectedGooglePlayService = false;
  static void ConnectToGooglePlayService();
};
