#pragma once

#include <glm/mat4x4.hpp>

#include "engine/scene/SceneObject.h"

// The screen as a sheet of 640 × 1137.78 units on which interface elements lie. Its object's place and box are set by the
// canvas. On a SCREEN canvas world positions are pixels. One that lies on another canvas only gives its part an order.
class Canvas : public Component {
 public:
  enum class Place { SCREEN, WORLD };  // WORLD: stands there like a sprite, a canvas unit being 0.01 of a world unit

  int order = 100;  // among sprites and other canvases
  Place place = Place::SCREEN;
  glm::vec2 referenceSize{640, 1137.78f};
  float match = 0;  // 0: the width always fits, 1: the height does, between: a compromise

  float Scale() const;  // pixels to a canvas unit
  void Fit();           // takes the screen's present size; happens by itself before each drawing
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
