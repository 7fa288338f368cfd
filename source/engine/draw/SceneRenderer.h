#pragma once

#include <cstdint>
#include <glm/mat4x4.hpp>
#include <vector>

class Canvas;
class Drawable;
class DrawList;
class SceneObject;
class Vista;

// Draws the world. Keeps all drawables as a flat list in tree order, which is rebuilt only when the tree has changed. So
// objects without anything to draw cost nothing per frame.
class SceneRenderer {
 public:
  void Draw(DrawList& list);

 private:
  // An entry for each object that draws something, or has descendants that do. An object that clips its descendants (Clip)
  // has a second entry after theirs.
  struct Place {
    const SceneObject* object;
    int parent;             // index in `places`; -1: none
    int projection;         // index in `projections` of the object's canvas or Vista; -1: the object is in the 2D world
    size_t endOfDrawables;  // end of this entry's range in `drawables`; the range begins where the previous entry's ends
    glm::mat4 toWorld;
    bool isEnd = false;  // true if this entry only ends the clipping that the object's Clip began
  };

  void Gather();
  bool Gather(const SceneObject& object, int parent, int projection);
  void SetProjection(int projection, DrawList& list) const;

  uint64_t version = 0;
  std::vector<Place> places;
  std::vector<Drawable*> drawables;
  struct Projection {  // a canvas or a perspective view (Vista); each has its own projection to the screen
    const Canvas* canvas = nullptr;
    const Vista* vista = nullptr;
  };
  std::vector<Projection> projections;
};
