#pragma once

#include <glm/vec2.hpp>
#include <glm/vec4.hpp>
#include <string>

#include "engine/base/Ref.h"

// One picture of a packed texture. The record lives for the whole run; its texture comes and goes as it is needed.
class Sprite : public Referable {
 public:
  static constexpr std::string_view FAMILY = "sprite";

  std::string name;       // "ui/panel"
  glm::vec2 size{0};      // in picture units: 100 of them are one world unit
  glm::vec2 pivot{0.5f};  // the point that is placed, from the lower left corner
  glm::vec4 border{0};    // left, bottom, right, top: the parts of a panel that keep their size

  int page = 0;                 // the texture
  glm::vec4 place{0, 0, 1, 1};  // left, top, right, bottom in it, 0 to 1
};
