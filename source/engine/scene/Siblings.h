#pragma once

#include <cstdint>
#include <memory>
#include <vector>

class SceneObject;

// Owns the children of one parent, or the roots of the scene, in their order. Removing an object is fast even from a long
// list, because it only leaves a gap. All() closes the gaps later.
class Siblings {
 public:
  using List = std::vector<std::unique_ptr<SceneObject>>;

  Siblings();
  ~Siblings();

  const List& All() const {
    if (hasGaps) CloseGaps();
    return list;
  }
  void Reserve(size_t count);
  SceneObject& Add(std::unique_ptr<SceneObject> object);   // at the end
  std::unique_ptr<SceneObject> Take(SceneObject& object);  // null if the object isn't in the list
  void Move(const SceneObject& object, size_t index);      // the other objects keep their order
  size_t IndexOf(const SceneObject& object) const;

 private:
  void CloseGaps() const;
  void Number(size_t from, size_t to) const;

  mutable List list;
  mutable bool hasGaps = false;
};
