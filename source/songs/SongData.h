#pragma once

#include <string>
#include <vector>

#include "engine/files/Resources.h"
#include "songs/EventData.h"
#include "songs/Song.h"

// A catalogue of songs, in the order of the story. The story consists of weeks, and the first song of each week also
// provides the week's name, panel and icons.
class SongData : public DataAsset {
 public:
  Songs listSong;
  EventData eventData;  // the event that the catalogue belongs to; empty if there is none
  std::vector<std::string> listNewSongsID;

  void ResetSongList();
  void AddSong(const std::string& songName, const std::string& fileId, const std::string& singer, const std::string& id);
  Songs GetFavoriteSongs() const;

  static void Describe(Type<SongData>& type);
};

// Returns the songs whose name contains the text, followed by those whose singer's name contains it. Ignores accents and
// case.
Songs SearchSongs(const Songs& songs, const std::string& text);

// The name and icons of a week in the song list. A week is a chapter of the story.
struct WeekInfo {
  int week = 0;
  std::string weekId;
  std::string weekName;
  Ref<Sprite> iconMyPlayer, iconOP;
};

// The number of notes for the player and for the opponent. In MyNoteUnits and OpNoteUnits, a long note counts as
// several short ones.
struct SongNoteCounts {
  int MyNoteUnits = 0, OpNoteUnits = 0;
  int MyNoteCount = 0, OpNoteCount = 0;
};
