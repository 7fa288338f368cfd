#include "engine/scene/World.h"

#include <algorithm>

#include "engine/Engine.h"

namespace {

void Collect(SceneObject& tree, std::vector<Ref<Component>>& found) {
  for (const auto& component : tree.Components()) found.emplace_back(*component);
  for (const auto& child : tree.Children()) Collect(*child, found);
}

std::vector<Ref<Component>> ComponentsBelow(SceneObject& tree) {
  std::vector<Ref<Component>> found;
  Collect(tree, found);
  return found;
}

}  // namespace

World::World() = default;
World::~World() { DestroyEverything(); }

SceneObject& World::Adopt(std::unique_ptr<SceneObject> tree, SceneObject* parent, std::optional<glm::vec3> worldPosition) {
  tree->parent = parent;
  SceneObject& object = tree->SiblingList().Add(std::move(tree));
  if (worldPosition) object.SetWorldPosition(*worldPosition);
  if (!parent || parent->isInScene) Enter(object);
  return object;
}

void World::Enter(SceneObject& tree) {
  const auto mark = [](auto& self, SceneObject& object) -> void {
    object.isInScene = true;
    object.isActive = object.activeSelf && (!object.parent || object.parent->isActive);
    for (const auto& child : object.Children()) self(self, *child);
  };
  mark(mark, tree);
  Refresh(tree);
}

void World::Refresh(SceneObject& tree) {
  ++version;
  Refresh(ComponentsBelow(tree));
}

// Calls every OnWake before the first OnEnable. A hook may change or destroy other components, so each one is checked again
// before its call.
void World::Refresh(const std::vector<Ref<Component>>& components) {
  for (const Ref<Component>& reference : components) {
    Component* component = reference.get();
    if (!component || component->isAwake || !component->object->isActive || component->object->isBeingDestroyed) continue;
    component->isAwake = true;
    TryCall(*component, [&] { component->OnWake(); });
  }
  for (const bool arePuppets : {true, false})
    for (const Ref<Component>& reference : components) {
      Component* component = reference.get();
      if (!component || !component->isAwake || component->IsPuppet() != arePuppets) continue;
      const bool shouldLive = component->isEnabled && component->object->isActive;
      if (component->isLive && !shouldLive) Disable(*component);
      if (component->isLive || !shouldLive || component->object->isBeingDestroyed) continue;
      component->isLive = true;
      if (!component->isStarted) waitingForStart.emplace_back(*component);
      TryCall(*component, [&] { component->OnEnable(); });
    }
}

void World::Disable(Component& component) {
  component.isLive = false;
  TryCall(component, [&] { component.OnDisable(); });
  if (!component.object->isActive || component.isBeingDestroyed) engine->routines.StopAllOf(component);
}

void World::RunStarts() {
  while (!waitingForStart.empty()) {
    std::vector<Ref<Component>> batch = std::exchange(waitingForStart, {});
    std::erase_if(batch, [](const Ref<Component>& component) { return !component; });
    std::ranges::stable_sort(batch, {}, [](const Ref<Component>& component) { return component->info->startRank; });
    for (const Ref<Component>& reference : batch) {
      Component* component = reference.get();
      if (!component || component->isStarted || !component->isLive || component->object->isBeingDestroyed) continue;
      component->isStarted = true;
      const uint32_t steps = component->info->steps;
      if (steps & Component::FIXED_UPDATE) fixedUpdates.components.push_back(reference);
      if (steps & Component::UPDATE) updates.components.push_back(reference);
      if (steps & Component::LATE_UPDATE) lateUpdates.components.push_back(reference);
      TryCall(*component, [&] { component->OnStart(); });
    }
  }
}

void World::StepList::Run(void (Component::*step)()) {
  bool someAreGone = false;
  for (size_t i = 0, count = components.size(); i < count; ++i) {
    Component* component = components[i].get();
    if (!component)
      someAreGone = true;
    else if (component->isLive)
      TryCall(*component, [&] { (component->*step)(); });
  }
  if (someAreGone) std::erase_if(components, [](const Ref<Component>& component) { return !component; });
}

void World::RunFixedUpdates() { fixedUpdates.Run(&Component::OnFixedUpdate); }
void World::RunUpdates() { updates.Run(&Component::OnUpdate); }
void World::RunLateUpdates() { lateUpdates.Run(&Component::OnLateUpdate); }

void World::NotifyPause(bool paused) {
  for (Component* component : FindAll<Component>())
    if (component->isLive) TryCall(*component, [&] { component->OnPause(paused); });
}

void World::NotifyQuit() {
  for (Component* component : FindAll<Component>())
    if (component->isAwake) TryCall(*component, [&] { component->OnQuit(); });
}

void World::DestroyLater(SceneObject& object) {
  if (std::exchange(object.isBeingDestroyed, true)) return;
  objectsToDestroy.emplace_back(object);
}

void World::DestroyLater(Component& component) {
  if (std::exchange(component.isBeingDestroyed, true)) return;
  componentsToDestroy.emplace_back(component);
}

void World::DestroyPending() {
  while (!objectsToDestroy.empty() || !componentsToDestroy.empty()) {
    for (const Ref<Component>& component : std::exchange(componentsToDestroy, {}))
      if (component) DestroyNow(*component);
    for (const Ref<SceneObject>& object : std::exchange(objectsToDestroy, {}))
      if (object) DestroyNow(*object);
  }
  engine->routines.DestroyEnded();
  std::exchange(destroyedObjects, {});
  std::exchange(destroyedComponents, {});
}

void World::DestroyNow(SceneObject& object) {
  const Ref<SceneObject> self = object;
  End(object);
  if (!self) return;  // OnDisable or OnDestroy has already destroyed the object
  destroyedObjects.push_back(Detach(object));
  const auto retire = [](auto& again, SceneObject& tree) -> void {
    for (const auto& component : tree.components) component->Retire();
    for (const auto& child : tree.Children()) again(again, *child);
    tree.Retire();
  };
  retire(retire, object);
}

void World::DestroyNow(Component& component) {
  const Ref<Component> self = component;
  ++version;
  End(component);
  if (!self) return;  // OnDisable or OnDestroy has already destroyed the component
  component.Retire();
  auto& siblings = component.object->components;
  const auto place = std::ranges::find(siblings, &component, [](const auto& owned) { return owned.get(); });
  destroyedComponents.push_back(std::move(*place));
  siblings.erase(place);
}

void World::End(SceneObject& tree) {
  ++version;
  for (const Ref<Component>& component : ComponentsBelow(tree))
    if (component) End(*component);
}

void World::End(Component& component) {
  component.isBeingDestroyed = true;
  if (component.isLive) Disable(component);
  if (std::exchange(component.isAwake, false)) TryCall(component, [&] { component.OnDestroy(); });
}

std::unique_ptr<SceneObject> World::Detach(SceneObject& object) {
  std::unique_ptr<SceneObject> detached = object.SiblingList().Take(object);
  if (!detached) throw std::logic_error("the template \"" + object.name + "\" can't be moved or destroyed");
  object.parent = nullptr;
  return detached;
}

void World::DestroyScene() {
  DestroyPending();
  std::vector<Ref<SceneObject>> leaving;
  for (const auto& root : Roots())
    if (!root->isKept) leaving.emplace_back(*root);
  for (const Ref<SceneObject>& root : leaving)
    if (root) DestroyNow(*root);
  DestroyPending();
}

void World::DestroyEverything() {
  for (const auto& root : Roots()) root->isKept = false;
  DestroyScene();
}

SceneObject* World::FindObject(std::string_view nameOrPath) const {
  const auto search = [&](auto& self, SceneObject& object, bool onlyActive) -> SceneObject* {
    if (onlyActive && !object.isActive) return nullptr;
    if (object.name == nameOrPath) return &object;
    if (nameOrPath.find('/') != nameOrPath.npos)
      if (SceneObject* found = object.Child(nameOrPath); found && (found->isActive || !onlyActive)) return found;
    for (const auto& child : object.Children())
      if (SceneObject* found = self(self, *child, onlyActive)) return found;
    return nullptr;
  };
  for (const bool onlyActive : {true, false})
    for (const auto& root : Roots())
      if (SceneObject* found = search(search, *root, onlyActive)) return found;
  return nullptr;
}
