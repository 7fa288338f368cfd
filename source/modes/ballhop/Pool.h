#pragma once

#include <deque>

#include "engine/scene/SceneObject.h"

// A pool of copies of one template. The copies are children of this object. GetItem reuses the copy that was returned first,
// or makes a new one if the pool is empty.
class Pool : public Component {
 public:
  int startAmount = 1;
  Ref<SceneObject> itemTemplate;
  std::deque<Ref<SceneObject>> freeItems;

  SceneObject& GetItem();              // returns a visible item
  void ReturnItem(SceneObject& item);  // doesn't hide the item; call this once for each item from GetItem
  void ReturnItem(SceneObject& item, bool active);

  void OnWake() override { AddItems(startAmount - static_cast<int>(freeItems.size())); }
  static void Describe(Type<Pool>& type);

 private:
  void AddItems(int count);
};
