#pragma once

#include <glm/vec2.hpp>
#include <vector>

#include "engine/base/Ref.h"

class Arranger;
class Canvas;
class Graphic;
class SceneObject;

// Lays out all canvases, and finds the element that a finger touches.
class Canvases {
 public:
  void Add(Canvas& canvas);
  void Add(Arranger& arranger);

  void Step();  // call once a frame, before drawing

  Graphic* GraphicAt(glm::vec2 screen) const;  // the topmost graphic that takes a touch at this point; null: none

 private:
  std::vector<Ref<Canvas>> canvases;
  std::vector<Ref<Arranger>> arrangers;  // innermost first
  uint64_t sortedAt = 0;                 // value of World::Version() when `arrangers` was last sorted
};
