#pragma once

#include <glm/vec2.hpp>
#include <glm/vec4.hpp>
#include <string>

#include "engine/base/Ref.h"

// A picture: a part of a texture. The game's own pictures are packed into shared textures, which are loaded and released as
// needed. A downloaded picture or a film has a texture of its own.
class Sprite : public Referable {
 public:
  static constexpr std::string_view FAMILY = "sprite";

  std::string name;       // "ui/panel"
  glm::vec2 size{0};      // in pixels of the original picture; 100 pixels are one world unit
  glm::vec2 pivot{0.5f};  // the point placed at the object's position; 0 to 1, from the lower left corner
  glm::vec4 border{0};    // widths of the edges that aren't stretched, in pixels: left, bottom, right, top

  int page = 0;                  // number of the texture that holds the picture
  glm::vec4 uvRect{0, 0, 1, 1};  // the picture's part of the texture: left, top, right, bottom, from 0 to 1
};
