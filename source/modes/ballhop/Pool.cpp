#include "modes/ballhop/Pool.h"

#include "engine/motion/Animator.h"

void Pool::AddItems(int count) {
  for (int i = 0; i < count; ++i) {
    SceneObject& item = Instantiate(*itemTemplate, &Object());
    item.Hide();
    freeItems.emplace_back(item);
  }
}

SceneObject& Pool::GetItem() {
  if (freeItems.empty()) AddItems(1);
  SceneObject& item = *freeItems.front();
  freeItems.pop_front();
  item.Show();
  return item;
}

void Pool::ReturnItem(SceneObject& item) {
  item.name = itemTemplate->name;
  if (auto* animator = item.Get<Animator>()) animator->ResetTrigger("Perfect");
  freeItems.emplace_back(item);
}

void Pool::ReturnItem(SceneObject& item, bool active) {
  item.SetActive(active);
  ReturnItem(item);
}

void Pool::Describe(Type<Pool>& type) {
  type.Field("startAmount", &Pool::startAmount).Field("itemTemplate", &Pool::itemTemplate);
}
REGISTER_TYPE(Pool);
