#pragma once

#include <cstdint>
#include <memory>
#include <vector>

class SceneObject;

// The objects below one parent, or the roots of the scene, in their order; it owns them. What one of them costs that comes,
// goes or asks for its place does not depend on how many there are: the place of one that has gone stays empty until
// somebody looks at the others.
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
  SceneObject& Add(std::unique_ptr<SceneObject> object);   // as the last one
  std::unique_ptr<SceneObject> Take(SceneObject& object);  // nothing: it is none of them
  void Move(const SceneObject& object, size_t place);      // the others keep their order
  size_t PlaceOf(const SceneObject& object) const;

 private:
  void CloseGaps() const;
  void Number(size_t from, size_t to) const;

  mutable List list;
  mutable bool hasGaps = false;
};
