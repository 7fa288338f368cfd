#include "songs/SongData.h"

#include "state/GameStatic.h"

void SongData::AddSong(const std::string& songName, const std::string& fileId, const std::string& singer,
                       const std::string& id) {
  listSong.push_back(std::make_shared<Song>(id, fileId, songName, singer, false, false, true, true));
}

Songs SongData::GetFavoriteSongs() const {
  Songs favorites;
  for (const SongPtr& song : listSong)
    if (GameStatic::isFavoriteSong(song->id)) favorites.push_back(song);
  return favorites;
}

void SongData::Describe(Type<SongData>& type) {
  type.Field("listSong", &SongData::listSong)
      .Field("eventData", &SongData::eventData)
      .Field("listNewSongsID", &SongData::listNewSongsID);
}
REGISTER_TYPE(SongData);
