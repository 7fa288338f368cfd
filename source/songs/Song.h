#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "core/GameMode.h"
#include "engine/base/Type.h"
#include "engine/draw/Sprite.h"

// A song of the catalogue. All lists share the same object, so a change is seen everywhere.
class Song {
 public:
  static constexpr const char* TutorialId = "tutorial";
  static constexpr const char* FAVORITE = "favorite_song_";  // prefix of a saved favourite's key; the song's id follows

  Song() = default;
  Song(std::string id, std::string fileId, std::string songName, std::string singer, bool unlock, bool isOnline,
       bool hasSongData, bool hasVocal);

  std::string songName;
  std::string singer;  // also the name of the song's week in the story
  std::string id;      // the player's progress is saved under this id
  std::string fileId;  // name of the song's music and chart files; empty: same as `id`
  float speedMultipleEasy = 1, speedMultiple = 1, speedMultipleHard = 1;  // factors for the speed of the notes
  bool hasVocal = true;                                                   // the vocals are in a separate file
  int week = 1;                     // number of the song's week in the story; changes with the order of the weeks
  std::optional<int> authoredWeek;  // the original number of the week, from the catalogue
  std::string weekId;
  Ref<Sprite> myCharacterIcon, opCharacterIcon;
  bool isDataSwap = false;         // in the chart, the player's and the opponent's notes are swapped
  bool isSelectBackground = true;  // other songs may use this song's stage
  bool isIncludeInBuild = true;    // false: the song is downloaded together with its story week
  bool isFastFollow = false, isInstallTime = false, isMappingNote = false;
  bool hasNoteUpMode = true;
  bool isFreePlayOnly = false;
  float startTime = 0, endTime = 0;  // seconds; if set, only this part of the music is played
  bool unlock = false;               // free from the start, without advertisements
  bool IsOnline = false;             // true: the price is costAds; false: the price rises with the number of unlocked songs
  bool hasSongData = true;
  int costAds = 0;                             // advertisements that unlock the song; only used if IsOnline is true
  int lastKey = 0;                             // key in which the song ends, for the fanfare: semitones from C, -6 to 5
  std::string songNameUnicode, singerUnicode;  // names without accents, for the search

  const std::string& GetFileId() const { return fileId.empty() ? id : fileId; }
  std::string GetInstFileName() const { return hasVocal ? GetFileId() + "_Inst" : GetFileId(); }
  std::string GetVoicesFileName() const { return hasVocal ? GetFileId() + "_Voices" : GetFileId(); }
  float GetSpeedMultiple(Difficulty difficulty) const;

  bool IsFavorite() const;
  bool IsNoteUpUnlocked() const;
  void UnlockNoteUp();
  bool IsUnlockChar2() const;  // whether the player may sing the opponent's side
  void UnlockChar2();

  void BuildSearchNames();
  void LogSongInfo() const;

  static void Describe(Type<Song>& type);
};

using SongPtr = std::shared_ptr<Song>;
using Songs = std::vector<SongPtr>;
