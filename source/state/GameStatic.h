#pragma once

#include <string>

#include "engine/scene/Component.h"
#include "songs/SongData.h"
#include "state/LegacyValues.h"

// The player's progress in each song: locks, scores and favourites.
//
// Values are saved under the song's id. Modes with their own progress use a key from one of the MakeKey functions instead.
// The static functions work without a GameStatic in the scene.
class GameStatic : public Component, public LegacyValues {
 public:
  enum class ScreenKind { MAIN_MENU_SCREEN, GAME_SCREEN };

  static inline Ref<GameStatic> ins;  // the GameStatic of the current scene

  // On GAME_SCREEN, the song pauses while the game is in the background.
  ScreenKind currentScreen = ScreenKind::MAIN_MENU_SCREEN;
  Ref<SongData> songData;

  static constexpr const char* PREFIX_TWO_BOPPEL = "-2boppel";
  static constexpr const char* PREFIX_SKIPBALL = "skipball-";
  static constexpr const char* PREFIX_SHOTTING_GAME = "shotting-";
  static constexpr const char* PREFIX_CHARACTER_TEST = "ctest-";
  static constexpr const char* PREFIX_NOTE_UP = "note-up";

  static std::string MakeKeyForShottingGameMode(const std::string& songId) { return PREFIX_SHOTTING_GAME + songId; }
  // PREFIX_SKIPBALL would be logical, but players already have values saved with PREFIX_TWO_BOPPEL.
  static std::string MakeKeyForSkipballMode(const std::string& songId) { return PREFIX_TWO_BOPPEL + songId; }
  static std::string MakeKeyForTwoBoppelMode(const std::string& songId) { return songId + PREFIX_TWO_BOPPEL; }
  static std::string MakeKeyForCharacterTestMode(const std::string& songId, const std::string& characterId) {
    return PREFIX_CHARACTER_TEST + characterId + "-" + songId;
  }

  // Unlocking songs by watching advertisements
  static bool isSongUnlock(const std::string& songKey);
  static void setSongStatus(const std::string& songKey, int status);  // above 0: unlocked
  static void UnlockSong(const std::string& songKey);         // also raises the price of all songs that are still locked
  static int getNumberAdsOfSong(const std::string& songKey);  // advertisements watched for the song so far
  static void setNumberAdsOfSong(const std::string& songKey, int count);
  static int getTotalNumberSongUnlock();
  static void setTotalNumberSongUnlock(int count);
  static void countTotalNumberSongUnlock();
  static int getNumberAdsNeedToUnLock(int unlockedSongs);
  static void setLastSongsUnlock(const std::string& songKey);  // adds the song to the list of recently unlocked songs

  // Scores and favourites
  static int getHighScore(const std::string& scoreKey);
  static bool saveHighScore(const std::string& scoreKey, int score);  // returns true if this is a new high score
  static bool isNewHighScore(const std::string& scoreKey);  // whether the latest saveHighScore for this key returned true
  static int getHighScoreStar(const std::string& scoreKey);
  static bool isFavoriteSong(const std::string& songKey);
  static void setFavoriteSong(const std::string& songKey, bool isFavorite);

  static void setSongInfo(const std::string& songId, const std::string& json);
  static bool isRemoveAds();

  // Functions that search LevelController's listSong
  static SongPtr getSongByID(const std::string& songId);
  static int getFirstSongLock();  // despite its name: index of the song before the first locked one; 0 if none is locked

  void OnWake() override { ins = this; }
  static void Describe(Type<GameStatic>& type);
};

template <>
inline constexpr EnumName<GameStatic::ScreenKind> ENUM_NAMES<GameStatic::ScreenKind>[] = {
    {GameStatic::ScreenKind::MAIN_MENU_SCREEN, "MAIN_MENU_SCREEN"}, {GameStatic::ScreenKind::GAME_SCREEN, "GAME_SCREEN"}};
