#pragma once

#include <glm/vec2.hpp>
#include <vector>

#include "engine/base/Ref.h"

class Arranger;
class Canvas;
class Graphic;
class SceneObject;

// The engine's side of the interface: keeps all canvases laid out, and knows what a finger would meet.
class Canvases {
 public:
  void Add(Canvas& canvas);
  void Add(Arranger& arranger);

  void Step();  // once a frame, before drawing

  Graphic* GraphicAt(glm::vec2 screen) const;  // the topmost one that takes touches

 private:
  std::vector<Ref<Canvas>> canvases;
  std::vector<Ref<Arranger>> arrangers;  // innermost first
  uint64_t sortedAt = 0;                 // the world's version then
};
