#pragma once

#include "engine/scene/SceneObject.h"

// The screen as a sheet of 640 × 1137.78 units on which interface elements lie. Its object's box is set by the canvas.
// On an overlay canvas world positions are pixels of the screen.
class Canvas : public Component {
 public:
  enum class Place { SCREEN, WORLD };  // WORLD: moves with the camera, a canvas unit being 0.01 of a world unit

  int order = 100;  // among sprites and other canvases
  Place place = Place::SCREEN;
  glm::vec2 referenceSize{640, 1137.78f};
  float match = 0;  // 0: the width always fits, 1: the height does, between: a compromise

  float Scale() const;  // pixels to a canvas unit
  void Fit();           // takes the screen's present size

  void OnWake() override { Fit(); }
  void OnEnable() override { Fit(); }
  static void Describe(Type<Canvas>& type);
};

template <>
inline constexpr auto ENUM_NAMES<Canvas::Place> =
    std::to_array<EnumName<Canvas::Place>>({{Canvas::Place::SCREEN, "screen"}, {Canvas::Place::WORLD, "world"}});
