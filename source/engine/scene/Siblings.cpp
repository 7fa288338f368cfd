#include "engine/scene/Siblings.h"

#include "engine/scene/SceneObject.h"

Siblings::Siblings() = default;
Siblings::~Siblings() = default;

void Siblings::Reserve(size_t count) { list.reserve(count); }

SceneObject& Siblings::Add(std::unique_ptr<SceneObject> object) {
  if (list.size() == list.capacity()) All();  // before the list grows, All() closes the gaps that removed objects have left
  object->siblingIndex = list.size();
  list.push_back(std::move(object));
  return *list.back();
}

std::unique_ptr<SceneObject> Siblings::Take(SceneObject& object) {
  if (object.siblingIndex >= list.size() || list[object.siblingIndex].get() != &object) return nullptr;
  std::unique_ptr<SceneObject> taken = std::move(list[object.siblingIndex]);
  hasGaps = true;
  return taken;
}

void Siblings::Move(const SceneObject& object, size_t index) {
  const size_t from = IndexOf(object);
  const auto at = [&](size_t index) { return list.begin() + static_cast<ptrdiff_t>(index); };
  if (from < index)
    std::rotate(at(from), at(from + 1), at(index + 1));
  else
    std::rotate(at(index), at(from), at(from + 1));
  Number(std::min(from, index), std::max(from, index) + 1);
}

size_t Siblings::IndexOf(const SceneObject& object) const {
  All();
  return object.siblingIndex;
}

void Siblings::CloseGaps() const {
  std::erase(list, nullptr);
  Number(0, list.size());
  hasGaps = false;
}

void Siblings::Number(size_t from, size_t to) const {
  for (size_t i = from; i < to; ++i) list[i]->siblingIndex = i;
}
