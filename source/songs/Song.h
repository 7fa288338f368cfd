#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "core/GameMode.h"
#include "engine/base/Type.h"
#include "engine/draw/Sprite.h"

// One song of the catalogue. Lists share the same record, so a change is seen everywhere.
class Song {
 public:
  static constexpr const char* TutorialId = "tutorial";
  static constexpr const char* FAVORITE = "favorite_song_";  // what is saved of a song stands under this and its id

  Song() = default;
  Song(std::string id, std::string fileId, std::string songName, std::string singer, bool unlock, bool isOnline,
       bool hasSongData, bool hasVocal);

  std::string songName;
  std::string singer;                                                     // also the name of its week
  std::string id;                                                         // all saved progress hangs on it
  std::string fileId;                                                     // of music and charts, where it is not the id
  float speedMultipleEasy = 1, speedMultiple = 1, speedMultipleHard = 1;  // of the notes
  bool hasVocal = true;                                                   // the singing is a file of its own
  int week = 1;                                                           // of the story, as the session has ordered it
  std::optional<int> authoredWeek;                                        // as the catalogue has it
  std::string weekId;
  Ref<Sprite> myCharacterIcon, opCharacterIcon;
  bool isDataSwap = false;         // the chart has the two sides the other way round
  bool isSelectBackground = true;  // its stage may be chosen for other songs
  bool isIncludeInBuild = true;    // false: comes with the week's pack
  bool isFastFollow = false, isInstallTime = false, isMappingNote = false;
  bool hasNoteUpMode = true;
  bool isFreePlayOnly = false;
  float startTime = 0, endTime = 0;  // seconds; above 0: only this part is played
  bool unlock = false;               // costs no advertisements
  bool IsOnline = false;             // has a price of its own: costAds
  bool hasSongData = true;
  int costAds = 0;
  int lastKey = 0;  // half steps from C to where it ends, -6 to 5: what is played after it joins in
  std::string songNameUnicode, singerUnicode;  // without accents, for the search

  const std::string& GetFileId() const { return fileId.empty() ? id : fileId; }
  std::string GetInstFileName() const { return hasVocal ? GetFileId() + "_Inst" : GetFileId(); }
  std::string GetVoicesFileName() const { return hasVocal ? GetFileId() + "_Voices" : GetFileId(); }
  float GetSpeedMultiple(Difficulty difficulty) const;

  bool IsFavorite() const;
  bool IsNoteUpUnlocked() const;
  void UnlockNoteUp();
  bool IsUnlockChar2() const;  // may be played with the two sides swapped
  void UnlockChar2();

  void BuildSearchNames();
  void LogSongInfo() const;

  static void Describe(Type<Song>& type);
};

using SongPtr = std::shared_ptr<Song>;
using Songs = std::vector<SongPtr>;
