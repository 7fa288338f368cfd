#include "modes/ballhop/SongManager.h"

void SongHolder::SetSong(SongSkipball& newSong) {
  song = newSong;
  song->LoadStars();
  for (size_t i = 0; i < stars.size(); ++i)
    stars[i]->color = static_cast<int>(i) < song->stars ? activeStars : inactiveStars;
  songName->text = song->Title();
}

void SongManager::OnWake() {
  for (SongSkipball* song : engine->resources.LoadAll<SongSkipball>("Songs"))
    Instantiate(*songHolderTemplate, contentHolder.get()).SetSong(*song);
}

void SongHolder::Describe(Type<SongHolder>& type) {
  type.Field("songName", &SongHolder::songName)
      .Field("stars", &SongHolder::stars)
      .Field("activeStars", &SongHolder::activeStars)
      .Field("inactiveStars", &SongHolder::inactiveStars);
}
REGISTER_TYPE(SongHolder);

void SongManager::Describe(Type<SongManager>& type) {
  type.Field("songHolderTemplate", &SongManager::songHolderTemplate).Field("contentHolder", &SongManager::contentHolder);
}
REGISTER_TYPE(SongManager);
