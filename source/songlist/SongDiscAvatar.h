#pragma once

#include <string>
#include <vector>

#include "engine/draw/Sprite.h"
#include "engine/scene/Component.h"

// The pictures on the songs' vinyl records. Songs whose id contains listId[i] get listAvatar[i], and all others get the
// first picture.
class SongDiscAvatar : public Component {
 public:
  static inline Ref<SongDiscAvatar> ins;  // the instance in the current scene

  std::vector<std::string> listId;
  std::vector<Ref<Sprite>> listAvatar;

  Ref<Sprite> getAvatar(const std::string& songId) const;

  void OnWake() override;
  static void Describe(Type<SongDiscAvatar>& type);
};
