#include "core/SceneObjectPool.h"

#include <algorithm>

SceneObject* SceneObjectPool::GetItem() {
  const auto isGone = [](const Ref<SceneObject>& object) { return !object; };
  std::erase_if(listFree, isGone);
  if (listFree.empty()) return nullptr;
  SceneObject& object = *listFree.front();
  listFree.erase(listFree.begin());
  listInUse.push_back(object);
  object.Show();
  return &object;
}

void SceneObjectPool::ReturnItem(SceneObject& object) {
  const auto place = std::ranges::find(listInUse, Ref(object));
  if (place != listInUse.end()) listInUse.erase(place);
  listFree.push_back(object);
}

void SceneObjectPool::ReturnItem(SceneObject& object, bool active) {
  object.SetActive(active);
  ReturnItem(object);
}

void SceneObjectPool::ReturnAll() {
  for (const Ref<SceneObject>& object : std::exchange(listInUse, {})) {
    if (!object) continue;
    object->Hide();
    listFree.push_back(object);
  }
}

void SceneObjectPool::DestroyAll() {
  for (auto* list : {&listInUse, &listFree})
    for (const Ref<SceneObject>& object : std::exchange(*list, {}))
      if (object) object->DestroyNow();
}
