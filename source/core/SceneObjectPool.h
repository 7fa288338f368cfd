#pragma once

#include <vector>

#include "engine/scene/SceneObject.h"

// Scene objects of one kind for use again and again. It makes none itself:
//
//   SceneObject* note = notes.GetItem();
//   if (!note) notes.Add(*(note = &Instantiate(*noteTemplate, container)));
//
// Each object is given back once. Who was given back first is used first.
class SceneObjectPool {
 public:
  std::vector<Ref<SceneObject>> listFree, listInUse;

  SceneObject* GetItem();  // shown; nothing when none is free
  void Add(SceneObject& object) { listInUse.push_back(object); }
  void ReturnItem(SceneObject& object);  // stays as visible as it is
  void ReturnItem(SceneObject& object, bool active);
  void ReturnAll();  // and hides them
  void DestroyAll();
};
