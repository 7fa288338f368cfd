#include "songlist/SongDiscAvatar.h"

#include <algorithm>

Ref<Sprite> SongDiscAvatar::getAvatar(const std::string& songId) const {
  for (size_t i = 0; i < std::min(listId.size(), listAvatar.size()); ++i)
    if (songId.find(listId[i]) != songId.npos) return listAvatar[i];
  return listAvatar.empty() ? nullptr : listAvatar.front();
}

void SongDiscAvatar::OnWake() {
  ins = this;
  if (listId.size() != listAvatar.size())
    Log::Error("{}: listId has {} entries, but listAvatar has {}", Path(), listId.size(), listAvatar.size());
}

void SongDiscAvatar::Describe(Type<SongDiscAvatar>& type) {
  type.Field("listId", &SongDiscAvatar::listId).Field("listAvatar", &SongDiscAvatar::listAvatar);
}
REGISTER_TYPE(SongDiscAvatar);
