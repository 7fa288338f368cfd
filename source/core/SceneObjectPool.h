#pragma once

#include <vector>

#include "engine/scene/SceneObject.h"

// A pool of scene objects of one kind. It doesn't create any objects itself:
//
//   SceneObject* note = notes.GetItem();
//   if (!note) notes.Add(*(note = &Instantiate(*noteTemplate, container)));
//
// Call ReturnItem only once for each object that was taken. Objects are reused in the order in which they were returned.
class SceneObjectPool {
 public:
  std::vector<Ref<SceneObject>> listFree, listInUse;

  SceneObject* GetItem();  // returns a free object and shows it; null if none is free
  void Add(SceneObject& object) { listInUse.push_back(object); }
  void ReturnItem(SceneObject& object);  // the object stays visible
  void ReturnItem(SceneObject& object, bool active);
  void ReturnAll();  // puts all objects in use back into the pool, and hides them
  void DestroyAll();
};
