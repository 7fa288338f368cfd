#pragma once

#include <cstdint>
#include <glm/mat4x4.hpp>
#include <vector>

class Canvas;
class Drawable;
class DrawList;
class SceneObject;
class Vista;

// What of the world can be seen, as a flat list in tree order. It is made anew only when the tree has changed, so objects
// without anything to draw cost nothing in a frame.
class Scenery {
 public:
  void Draw(DrawList& list);

 private:
  struct Place {
    const SceneObject* object;
    int parent;             // -1: none
    int sheet;              // that it belongs to; -1: the flat world
    size_t endOfDrawables;  // its own come after those of the place before
    glm::mat4 toWorld;
    bool isEnd = false;  // comes after everything below the object, for what it has to end
  };

  void Gather();
  bool Gather(const SceneObject& object, int parent, int sheet);
  void Enter(int sheet, DrawList& list) const;

  uint64_t version = 0;
  std::vector<Place> places;
  std::vector<Drawable*> drawables;
  struct Sheet {  // a part of the picture that reaches the screen in its own way: one of the two
    const Canvas* canvas = nullptr;
    const Vista* vista = nullptr;
  };
  std::vector<Sheet> sheets;
};
