#include "scenes/WeekSelectItem.h"

void WeekSelectItem::NameSongs(const Songs& songs) {
  for (size_t i = 0; i < listTrack.size(); ++i) {
    listTrack[i]->Object().SetActive(i < songs.size());
    if (i < songs.size()) listTrack[i]->text = songs[i]->songName;
  }
}

void WeekSelectItem::Describe(Type<WeekSelectItem>& type) {
  type.Field("listTrack", &WeekSelectItem::listTrack).Field("character", &WeekSelectItem::character);
}
REGISTER_TYPE(WeekSelectItem);
