#pragma once

#include <string>
#include <vector>

#include "engine/scene/Component.h"

// The list of songs for free play, as far as the rest of the game reaches it.
class ListSongController : public Component {
 public:
  static inline std::vector<std::string> listSongIds;  // songs whose charts are known to be here

  virtual void reload() = 0;
};
