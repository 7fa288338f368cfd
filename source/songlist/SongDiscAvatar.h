#pragma once

#include <string>
#include <vector>

#include "engine/draw/Sprite.h"
#include "engine/scene/Component.h"

// The record of each song. The first part of an id that a song's id contains decides; a song without one has the first.
class SongDiscAvatar : public Component {
 public:
  static inline Ref<SongDiscAvatar> ins;  // that of the present scene

  std::vector<std::string> listId;
  std::vector<Ref<Sprite>> listAvatar;

  Ref<Sprite> getAvatar(const std::string& songId) const;

  void OnWake() override;
  static void Describe(Type<SongDiscAvatar>& type);
};
