#pragma once

#include <deque>

#include "engine/scene/SceneObject.h"

// Copies of one template, below its own object. Who was given back first is used first, and there are always enough.
class Pool : public Component {
 public:
  int startAmount = 1;
  Ref<SceneObject> itemTemplate;
  std::deque<Ref<SceneObject>> freeItems;

  SceneObject& GetItem();              // shown
  void ReturnItem(SceneObject& item);  // each once; stays as visible as it is
  void ReturnItem(SceneObject& item, bool active);

  void OnWake() override { AddItems(startAmount - static_cast<int>(freeItems.size())); }
  static void Describe(Type<Pool>& type);

 private:
  void AddItems(int count);
};
