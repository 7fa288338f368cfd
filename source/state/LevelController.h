#pragma once

#include <functional>
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "core/GameMode.h"
#include "engine/scene/SceneObject.h"
#include "songs/CharacterConfig.h"
#include "songs/CustomSongData.h"
#include "songs/SongData.h"

class AudioClip;

// State that is reset whenever a song is chosen.
struct PerSongState {
  int numRevival = 0;
  Ref<SceneObject> trialMap;  // a stage that its author is testing; replaces the song's own

 protected:
  bool isWinSaved = false, hasOpenedWeek = false;
};

// The current session: which song is played in which mode, the lists of songs, and the player's progress. The first instance
// exists until the game is closed. If a scene contains another instance, that instance hands over its eventSongData and is
// destroyed.
class LevelController : public Component, public PerSongState {
 public:
  static constexpr StartRank START_RANK = StartRank::SERVICE;

  static inline Ref<LevelController> ins;

  Event<> onJump;  // raised when a developer jumps to another song, which starts immediately

  // The catalogues
  Ref<SongData> songData;
  Ref<SongData> eventSongData;
  Ref<SongData> songDataCharacterTest;
  Ref<CharacterConfig> characterConfig;

  Songs orderedSongs;     // the whole catalogue in the order of the story weeks
  Songs listSong;         // the songs of the current mode; the functions below use this list
  int currentSongId = 0;  // an index into listSong
  GameMode gameMode = GameMode::FreePlay;
  Difficulty gameDifficultMode = Difficulty::normal;
  std::string eventId;  // prefix of the keys under which progress is saved: an event's id, or a mode's scorePrefix
  int currentWeek = 0;

  int currentScore = 0;  // the total score of all songs since StartGame or ReplaySong
  int weekScore = 0;
  int scoredWeek = 0;               // the week that weekScore belongs to
  bool isTryWeek = false;           // the week is still locked, and was opened with an advertisement
  bool levelChanged = false;        // a developer has jumped to the current song
  bool needUpdateListSong = false;  // listSong doesn't match the mode; the next menu updates it

  bool isSwapCharacter = false;  // the player plays the opponent's part
  bool isSelectPlayer1 = true;
  int currentCharacterIndex = 0;

  std::map<GameMode, int> savedStartIndex;  // for each mode, the first visible row of its song list

  std::shared_ptr<CustomSongData> customSongData;  // set while one of the player's own songs is played
  std::shared_ptr<AudioClip> customAudioClip;

  Ref<SceneObject> mapPreload;  // the stage of the current week's first song
  std::string mapPreloadId;     // id of the song to which mapPreload belongs

  // Lists and modes
  void PrepareListSong();
  void UpdateListSong();
  void SetGameMode(GameMode mode);
  void EnterList(GameMode mode);    // called when a song list opens; the mode of the list becomes the current one
  void UseScoresOf(GameMode mode);  // from now on, saves scores under this mode's keys; does nothing for GameMode::EventMode
  void ContinueInFreePlay();        // switches to free play, but keeps listSong until the next menu opens
  void ChangeListSongWeek(const std::string& text);  // replaces a week's songs ("weekId:song,song") or all ("all:song,song")
  void OnSceneBegun();  // called by each scene's controller; in menus, applies changes that had to wait during a song

  SongPtr GetCurrentSong() const { return listSong.at(currentSongId); }
  SongPtr FindCurrentSong() const;  // null if currentSongId is no longer a valid index of listSong
  SongPtr GetNextSong() const;
  SongPtr GetSong(const std::string& songId) const;
  Songs GetWeekSong(int week) const;
  Songs GetWeekSong(const std::string& weekId) const;
  SongPtr SetRandomSong() const;             // returns a random song, but doesn't make it the current one
  static bool IsReleased(const Song& song);  // false if the song's week is above MAX_WEEK_IN_GAME
  int GetMaxWeekLocal() const;               // the last week with songs; -1: there are no songs
  int GetMaxWeek() const;                    // the last week, including extra weeks that advertise other games
  int GetWeekBannerIndex() const { return currentWeek - GetMaxWeekLocal() - 1; }
  std::vector<std::string> GetListWeekName() const;
  bool IsStoryMode() const { return gameMode == GameMode::StoryMode || gameMode == GameMode::StoryModeNoteUp; }
  bool IsTryWeek() const { return isTryWeek; }
  bool CanBeLost() const { return currentSongId > 0 || !IsStoryMode(); }  // false for the story's first song, a tutorial
  void SwapSides() { isSwapCharacter = !isSwapCharacter; }
  bool HasGhostTappingItem() const;
  static std::string GetSceneGameName();
  static std::string GetSongIdKey(const std::string& songId);

  // These functions start a song, or choose the song that is played next.
  void StartGame(GameMode mode, const std::string& levelId, bool tryWeek);         // sets currentScore and weekScore to 0
  void PrepareStartGame(GameMode mode, const std::string& levelId, bool tryWeek);  // keeps currentScore and weekScore
  SongPtr NextSong();                                                              // null if the game returns to the menu
  SongPtr PreviousSong();
  SongPtr ReplaySong();
  SongPtr GetReplaySong() const;  // the song that ReplaySong starts; in stories and events the first one of the week
  void SetCustomSong(SongPtr song, std::shared_ptr<CustomSongData> data, std::shared_ptr<AudioClip> clip);
  void ResetCustomSong();

  // Keys under which high scores are saved. GetRecordKey returns the key of the current song, or in story mode the key of
  // the total score.
  std::string GetRecordKey() const;
  std::string GetWeekRecordKey(int week) const { return eventId + "week-" + std::to_string(week); }

  // Adds the points of a song to the total score, and saves new high scores. Called only once for each song, even if the
  // player has continued it after losing.
  void AddScore(int points);
  void SaveWin();  // saves what the won song unlocks; called right after the win, in case the player closes the game
  void ClearWeek();
  bool IsClearWeek() const;  // the current song is the last one of a story week
  bool CanUnlockNextWeek() const;
  bool CanUnlockSong() const;
  static int GetCurrentWeekUnlock();
  static void SetCurrentWeekUnlock(int week);
  static void UnlockWeek(int week) { SetCurrentWeekUnlock(week); }

  void EnterEventMode();
  void QuitEventMode();

  // Jump to another song, for developers
  static void NextLevel();
  static void ChangeLevel(int index);
  static void ChangeLevelId(const std::string& songId);
  static void ChangeWeek(int week);

  // Functions for the difficulty, for characters, and for preloading a stage
  void ApplyDefaultDifficulty();
  std::string DifficultySuffix() const;  // end of file names for the current difficulty, such as "-hard"; empty for normal
  void UnlockCharacterDefault();
  const CharacterData& GetCurrentCharacter() const;
  bool HasLuckyStarBoostItem() const;
  void LoadMapData(std::function<void(bool)> done = {});
  void ForgetMapData();

  void OnWake() override;
  static void Describe(Type<LevelController>& type);

 private:
  void RenewListSong();
  Songs SongsOfMode() const;  // the mode's songs, without changes that a stage has made to listSong
  void ApplyRemoteConfig();
  void ChooseSong(int index);
  bool ChooseSong(const std::string& songId, int week = ANY_WEEK);
  void JumpTo(int index);
  Routine Preload(SongPtr song);
  void EndPreload(bool isReady);

  static constexpr int ANY_WEEK = -1;

  Difficulty chosenDifficulty = Difficulty::normal;  // the player's choice; restored after modes that set the difficulty
  bool isSongStarting = false;                       // a song has been started, but its scene hasn't begun yet
  bool hasNewDifficulty = false;                     // the server has sent a new difficulty; the next menu applies it
  bool hasNewWeekOrder = false;                      // the server has sent a new order of weeks; the next menu applies it
  RunningRoutine mapPreloadRoutine;
  std::function<void(bool)> preloadDone;
};
