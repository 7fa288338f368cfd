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

// What belongs to one song alone. Whenever a song is chosen, all of this is made anew.
struct OneSong {
  int numRevival = 0;
  Ref<SceneObject> trialMap;  // an author's stage, in place of the song's own

 protected:
  bool isWinSaved = false, hasOpenedWeek = false;
};

// The session: what is being played, which songs there are to choose from, and how far this run has come. There is one for
// the whole run. A scene that brings another hands over its event's songs, and the newcomer goes.
class LevelController : public Component, public OneSong {
 public:
  static constexpr StartRank START_RANK = StartRank::SERVICE;

  static inline Ref<LevelController> ins;

  Event<> onJump;  // to another song at once, for whoever is playing one

  // The catalogues
  Ref<SongData> songData;
  Ref<SongData> eventSongData;
  Ref<SongData> songDataCharacterTest;
  Ref<CharacterConfig> characterConfig;

  Songs orderedSongs;     // the whole catalogue in the order of the story weeks
  Songs listSong;         // what the present mode offers; everything below works on this
  int currentSongId = 0;  // an index into listSong
  GameMode gameMode = GameMode::FreePlay;
  Difficulty gameDifficultMode = Difficulty::normal;
  std::string eventId;  // begins the keys of scores and of the unlocked week: of an event, or of a mode
  int currentWeek = 0;

  int currentScore = 0;
  int weekScore = 0;
  int scoredWeek = 0;  // the week that weekScore belongs to
  bool isTryWeek = false;
  bool levelChanged = false;        // the song was chosen directly; the next start keeps it
  bool needUpdateListSong = false;  // listSong was changed for this game scene only

  bool isSwapCharacter = false;  // the player sings the opponent's side
  bool isSelectPlayer1 = true;
  int currentCharacterIndex = 0;

  std::map<GameMode, int> savedStartIndex;  // the row at which the list of a mode was left

  std::shared_ptr<CustomSongData> customSongData;  // a song of the player's own, while it is played
  std::shared_ptr<AudioClip> customAudioClip;

  Ref<SceneObject> mapPreload;  // the stage of the current week's first song
  std::string mapPreloadId;     // and that song

  // Lists and modes
  void PrepareListSong();
  void UpdateListSong();
  void SetGameMode(GameMode mode);
  void EnterList(GameMode mode);                     // where its songs are chosen
  void UseRecordsOf(GameMode mode);                  // an event keeps those under its own name
  void GoOnInFreePlay();                             // in the list as it is, until the player is back there
  void ChangeListSongWeek(const std::string& text);  // "weekId:song,song", or "all:song,song" for the whole list
  void SceneHasBegun();  // every scene's controller says so as it wakes: what had to wait for the end of a song is done now

  SongPtr GetCurrentSong() const { return listSong.at(currentSongId); }
  SongPtr FindCurrentSong() const;  // none where the list is empty, or shorter than the one it was chosen from
  SongPtr GetNextSong() const;
  SongPtr GetSong(const std::string& songId) const;
  Songs GetWeekSong(int week) const;
  Songs GetWeekSong(const std::string& weekId) const;
  SongPtr SetRandomSong() const;           // picks one; the current song stays
  static bool IsInGame(const Song& song);  // the operator may keep the last weeks closed
  int GetMaxWeekLocal() const;             // the last week with songs; -1 without any
  int GetMaxWeek() const;                  // and those that advertise other games
  int GetWeekBannerIndex() const { return currentWeek - GetMaxWeekLocal() - 1; }
  std::vector<std::string> GetListWeekName() const;
  bool IsStoryMode() const { return gameMode == GameMode::StoryMode || gameMode == GameMode::StoryModeNoteUp; }
  bool IsTryWeek() const { return isTryWeek; }
  bool CanBeLost() const { return currentSongId > 0 || !IsStoryMode(); }  // a story's very first song is a lesson
  void SwapSides() { isSwapCharacter = !isSwapCharacter; }
  bool HasGhostTappingItem() const;
  static std::string GetSceneGameName();
  static std::string GetSongIdKey(const std::string& songId);

  // From song to song
  void StartGame(GameMode mode, const std::string& levelId, bool tryWeek);         // a new run
  void PrepareStartGame(GameMode mode, const std::string& levelId, bool tryWeek);  // the scores run on
  SongPtr NextSong();                                                              // none: go home
  SongPtr PreviousSong();
  SongPtr ReplaySong();
  SongPtr GetReplaySong() const;  // with which that begins: a lost story begins its week again
  void SetCustomSong(SongPtr song, std::shared_ptr<CustomSongData> data, std::shared_ptr<AudioClip> clip);
  void ResetCustomSong();

  // The keys of records: that of the present song, or in the story of the whole run, and that of a story week
  std::string GetRecordKey() const;
  std::string GetWeekRecordKey(int week) const { return eventId + "week-" + std::to_string(week); }

  // The score of a song that has ended, won or lost. A revival is no end: the score runs on and is added once.
  void AddScore(int points);
  void SaveWin();  // what the won song opens, at once: the player may close the game on its result
  void ClearWeek();
  bool IsClearWeek() const;  // the current song ends its week
  bool CanUnlockNextWeek() const;
  bool CanUnlockSong() const;
  static int GetCurrentWeekUnlock();
  static void SetCurrentWeekUnlock(int week);
  static void UnlockWeek(int week) { SetCurrentWeekUnlock(week); }

  void EnterEventMode();
  void QuitEventMode();

  // Straight to another song, for developers
  static void NextLevel();
  static void ChangeLevel(int index);
  static void ChangeLevelId(const std::string& songId);
  static void ChangeWeek(int week);

  // Start-up, characters, the stage that is loaded ahead
  void ApplyDefaultDifficulty();
  std::string DifficultySuffix() const;  // of the files that are for the present one alone: "-hard"; normal has none
  void UnlockCharacterDefault();
  const CharacterData& GetCurrentCharacter() const;
  bool HasLuckyStarBoostItem() const;
  void LoadMapData(std::function<void(bool)> done = {});
  void ForgetMapData();

  void OnWake() override;
  static void Describe(Type<LevelController>& type);

 private:
  void RenewListSong();
  Songs SongsOfMode() const;  // whatever a stage has made of the list
  void ApplyRemoteConfig();
  void ChooseSong(int index);
  bool ChooseSong(const std::string& songId, int week = ANY_WEEK);
  void JumpTo(int index);
  Routine Preload(SongPtr song);
  void EndPreload(bool isReady);

  static constexpr int ANY_WEEK = -1;

  Difficulty chosenDifficulty = Difficulty::normal;  // the player's, while a mode sets its own
  bool isSongComing = false;                         // it has been chosen, and its scene has yet to begin
  bool hasNewDifficulty = false;                     // it came from afar during a song, which it must not change
  bool hasNewWeekOrder = false;                      // the same, or during a menu, which plays what it shows
  RunningRoutine mapPreloadRoutine;
  std::function<void(bool)> preloadDone;
};
