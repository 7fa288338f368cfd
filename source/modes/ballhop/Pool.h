#pragma once

#include <deque>

#include "engine/scene/SceneObject.h"

// A pool of copies of one template, which are children of this object. It reuses the item that was returned first, and makes
// a new one when it is empty.
class Pool : public Component {
 public:
  int startAmount = 1;
  Ref<SceneObject> itemTemplate;
  std::deque<Ref<SceneObject>> freeItems;

  SceneObject& GetItem();              // returns a visible item
  void ReturnItem(SceneObject& item);  // call it once for each GetItem; doesn't hide the item
  void ReturnItem(SceneObject& item, bool active);

  void OnWake() override { AddItems(startAmount - static_cast<int>(freeItems.size())); }
  static void Describe(Type<Pool>& type);

 private:
  void AddItems(int count);
};
