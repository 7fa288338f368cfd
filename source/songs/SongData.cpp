#include "songs/SongData.h"

#include "core/StringUtils.h"

void SongData::ResetSongList() { listSong = {}; }

void SongData::AddSong(const std::string& songName, const std::string& fileId, const std::string& singer,
                       const std::string& id) {
  listSong.push_back(std::make_shared<Song>(id, fileId, songName, singer, false, false, true, true));
}

Songs SongData::GetFavoriteSongs() const {
  Songs favorites;
  for (const SongPtr& song : listSong)
    if (song->IsFavorite()) favorites.push_back(song);
  return favorites;
}

// Trims the text, because phone keyboards add a space after each word that they complete.
Songs SearchSongs(const Songs& songs, const std::string& text) {
  using namespace StringUtils;
  const std::string wanted = FoldCase(ConvertStringToUnUnicode(Trim(text)));
  const auto fits = [&](const std::string& name) { return FoldCase(name).find(wanted) != std::string::npos; };
  Songs found, bySinger;
  for (const SongPtr& song : songs) {
    if (fits(song->songNameUnicode))
      found.push_back(song);
    else if (fits(song->singerUnicode))
      bySinger.push_back(song);
  }
  found.insert(found.end(), bySinger.begin(), bySinger.end());
  return found;
}

void SongData::Describe(Type<SongData>& type) {
  type.Field("listSong", &SongData::listSong)
      .Field("eventData", &SongData::eventData)
      .Field("listNewSongsID", &SongData::listNewSongsID);
}
REGISTER_TYPE(SongData);
