#pragma once

#include <glm/vec2.hpp>
#include <vector>

#include "engine/scene/Component.h"

// A singer who joins in without having notes on the board: strikes its character's poses at moments of the song.
class GuestSinger : public Component {
 public:
  std::vector<glm::vec2> notes;  // the second of the song, and the lane
  int order = 0;                 // how far back it stands; 0: as it was drawn

  void OnStart() override;
  void OnUpdate() override;
  static void Describe(Type<GuestSinger>& type);

 private:
  float heard = 0;  // until where
};
