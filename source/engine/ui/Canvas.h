#pragma once

#include <glm/mat4x4.hpp>

#include "engine/scene/SceneObject.h"

// The area on which interface elements are laid out. A SCREEN canvas fills the screen. Positions and sizes of its elements
// are in canvas units; the screen is usually 640 units wide. WorldPosition() returns pixels, though, because a SCREEN canvas
// isn't part of the game's world. A canvas inside another canvas only sets a drawing order.
class Canvas : public Component {
 public:
  enum class Place { SCREEN, WORLD };  // WORLD: placed in the world like a sprite; a canvas unit is 0.01 world units

  int order = 100;  // a canvas with a higher order is in front of other canvases and sprites
  Place place = Place::SCREEN;
  glm::vec2 referenceSize{640, 1137.78f};
  float match = 0;  // 0: the canvas is as wide as referenceSize; 1: as high; between: a mix of both

  float Scale() const;  // pixels per canvas unit
  void Fit();           // adapts the canvas to the screen's size; called before each frame is drawn
  glm::mat4 WorldToScreen() const;

  void OnWake() override;
  void OnEnable() override;
  static void Describe(Type<Canvas>& type);

 private:
  Canvas* Outer() const;
};

template <>
inline constexpr EnumName<Canvas::Place> ENUM_NAMES<Canvas::Place>[] = {{Canvas::Place::SCREEN, "screen"},
                                                                        {Canvas::Place::WORLD, "world"}};
