#pragma once

#include <string>
#include <vector>

#include "engine/files/Resources.h"
#include "songs/EventData.h"
#include "songs/Song.h"

// A catalogue of songs, in the order in which they are played: week by week, the songs of one week side by side. The first
// song of a week speaks for it (name, panel, icon).
class SongData : public DataAsset {
 public:
  Songs listSong;
  EventData eventData;  // only in the catalogue of an event
  std::vector<std::string> listNewSongsID;

  void ResetSongList();
  void AddSong(const std::string& songName, const std::string& fileId, const std::string& singer, const std::string& id);
  Songs GetFavoriteSongs() const;

  static void Describe(Type<SongData>& type);
};

// The songs whose names contain the text, then those whose singers do. Accents and capitals make no difference.
Songs SearchSongs(const Songs& songs, const std::string& text);

// A story week as the list of songs shows it.
struct WeekInfo {
  int week = 0;
  std::string weekId;
  std::string weekName;
  Ref<Sprite> iconMyPlayer, iconOP;
};

// What each side has to sing. A long note counts as several units.
struct SongNoteCounts {
  int MyNoteUnits = 0, OpNoteUnits = 0;
  int MyNoteCount = 0, OpNoteCount = 0;
};
