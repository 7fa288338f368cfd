#pragma once

#include <string>
#include <variant>
#include <vector>

#include "engine/base/Color.h"

// What Tuned.inc says of one constant, for those who change it from afar.
struct Tuned {
  template <class V>
  struct Place {
    V* value;
    V original;
    V least, most;  // of what is taken from afar: nobody there shall be able to stop the game
  };

  std::string name;
  std::string remoteKey;
  std::variant<Place<int>, Place<float>, Place<std::string>, Place<Color>> place;

  static const std::vector<Tuned>& All();
};
