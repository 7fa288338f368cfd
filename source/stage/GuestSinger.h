#pragma once

#include <glm/vec2.hpp>
#include <vector>

#include "engine/scene/Component.h"

// A character that sings along without notes on the screen. It plays its poses at given times of the song.
class GuestSinger : public Component {
 public:
  std::vector<glm::vec2> notes;  // x: seconds into the song, y: lane
  int order = 0;                 // the character's sorting order; 0: unchanged

  void OnStart() override;
  void OnUpdate() override;
  static void Describe(Type<GuestSinger>& type);

 private:
  float lastTime = 0;  // song time of the last update, in seconds
};
