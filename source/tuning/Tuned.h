#pragma once

#include <string>
#include <variant>
#include <vector>

#include "engine/base/Color.h"

// A number, text or colour that remote values can change. Tuned.inc lists all of them.
struct Tuned {
  template <class V>
  struct Place {
    V* value;
    V original;
    V least, most;  // remote values outside these limits are ignored
  };

  std::string name;
  std::string remoteKey;
  std::variant<Place<int>, Place<float>, Place<std::string>, Place<Color>> place;

  static const std::vector<Tuned>& All();
};
