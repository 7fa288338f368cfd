#pragma once

#include <string>

#include "engine/scene/Component.h"
#include "songs/SongData.h"
#include "state/OlderEntries.h"

// What the player has reached with each song.
//
// Every song has a key for its saved values: its id, or what a key maker makes of it, so that a mode may keep progress of
// its own. All operations work without an object in the scene.
class GameStatic : public Component, public OlderEntries {
 public:
  enum class ScreenKind { MAIN_MENU_SCREEN, GAME_SCREEN };

  static inline Ref<GameStatic> ins;  // that of the present scene

  ScreenKind currentScreen = ScreenKind::MAIN_MENU_SCREEN;  // a song pauses with the application only on GAME_SCREEN
  Ref<SongData> songData;

  static constexpr const char* PREFIX_TWO_BOPPEL = "-2boppel";
  static constexpr const char* PREFIX_SKIPBALL = "skipball-";
  static constexpr const char* PREFIX_SHOTTING_GAME = "shotting-";
  static constexpr const char* PREFIX_CHARACTER_TEST = "ctest-";
  static constexpr const char* PREFIX_NOTE_UP = "note-up";

  static std::string MakeKeyForShottingGameMode(const std::string& songId) { return PREFIX_SHOTTING_GAME + songId; }
  // Not "skipball-": what players have saved stands under this.
  static std::string MakeKeyForSkipballMode(const std::string& songId) { return PREFIX_TWO_BOPPEL + songId; }
  static std::string MakeKeyForTwoBoppelMode(const std::string& songId) { return songId + PREFIX_TWO_BOPPEL; }
  static std::string MakeKeyForCharacterTestMode(const std::string& songId, const std::string& characterId) {
    return PREFIX_CHARACTER_TEST + characterId + "-" + songId;
  }

  // Unlocking, and its price in advertisements
  static bool isSongUnlock(const std::string& songKey);
  static void setSongStatus(const std::string& songKey, int status);  // above 0: unlocked
  static void UnlockSong(const std::string& songKey);                 // and counts it, which raises the price of the next
  static int getNumberAdsOfSong(const std::string& songKey);          // watched so far
  static void setNumberAdsOfSong(const std::string& songKey, int count);
  static int getTotalNumberSongUnlock();
  static void setTotalNumberSongUnlock(int count);
  static void countTotalNumberSongUnlock();
  static int getNumberAdsNeedToUnLock(int unlockedSongs);
  static void setLastSongsUnlock(const std::string& songKey);  // the newest few are kept

  // Scores and favourites
  static int getHighScore(const std::string& scoreKey);
  static bool saveHighScore(const std::string& scoreKey, int score);  // true: it was higher
  static bool isNewHighScore(const std::string& scoreKey);            // the latest score was higher than all before
  static int getHighScoreStar(const std::string& scoreKey);
  static bool isFavoriteSong(const std::string& songKey);
  static void setFavoriteSong(const std::string& songKey, bool isFavorite);

  static void setSongInfo(const std::string& songId, const std::string& json);
  static bool isRemoveAds();

  // In the session's present list
  static SongPtr getSongByID(const std::string& songId);
  static int getFirstSongLock();  // the place just before the first locked song, where the list opens

  void OnWake() override { ins = this; }
  static void Describe(Type<GameStatic>& type);
};

template <>
inline constexpr EnumName<GameStatic::ScreenKind> ENUM_NAMES<GameStatic::ScreenKind>[] = {
    {GameStatic::ScreenKind::MAIN_MENU_SCREEN, "MAIN_MENU_SCREEN"}, {GameStatic::ScreenKind::GAME_SCREEN, "GAME_SCREEN"}};
