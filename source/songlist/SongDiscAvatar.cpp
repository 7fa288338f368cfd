#include "songlist/SongDiscAvatar.h"

Ref<Sprite> SongDiscAvatar::getAvatar(const std::string& songId) const {
  for (size_t i = 0; i < listId.size(); ++i)
    if (songId.find(listId[i]) != songId.npos) return listAvatar.at(i);
  return listAvatar.empty() ? nullptr : listAvatar.front();
}

void SongDiscAvatar::Describe(Type<SongDiscAvatar>& type) {
  type.Field("listId", &SongDiscAvatar::listId).Field("listAvatar", &SongDiscAvatar::listAvatar);
}
REGISTER_TYPE(SongDiscAvatar);
