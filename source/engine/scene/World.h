#pragma once

#include <memory>
#include <vector>

#include "engine/scene/SceneObject.h"

// All objects of the scene, and the steps that call their components' hooks. Engine::RunFrame calls the steps in order.
class World {
 public:
  World();
  ~World();

  const Siblings::List& Roots() const { return roots.All(); }

  // Adds a finished tree of objects below `parent`, or as a root of the scene. Wakes its active components, unless `parent`
  // is a template.
  SceneObject& Adopt(std::unique_ptr<SceneObject> tree, SceneObject* parent = nullptr,
                     std::optional<glm::vec3> worldPosition = {});
  // Destroys every root that isn't kept across scenes, and everything that is already marked for destruction.
  void DestroyScene();
  void DestroyEverything();

  // The steps of a frame
  void RunStarts();
  void RunFixedUpdates();
  void RunUpdates();
  void RunLateUpdates();
  void DestroyPending();
  void NotifyPause(bool paused);
  void NotifyQuit();

  // Searches go through the roots in the order in which they were added, depth first.
  template <class T>
  T* Find(SceneObject::Search search = SceneObject::Search::ACTIVE) const;
  template <class T>
  std::vector<T*> FindAll(SceneObject::Search search = SceneObject::Search::ACTIVE) const;
  SceneObject* FindObject(std::string_view nameOrPath) const;  // prefers active objects

  // Grows with each change to the tree: when an object or component is added or removed, or an object is shown, hidden or
  // moved to another place in the tree. Caches compare it to find out whether they are out of date.
  uint64_t Version() const { return version; }

 private:
  friend class Component;
  friend class SceneObject;
  friend class TreeCopy;

  struct StepList {
    std::vector<Ref<Component>> components;
    void Run(void (Component::*step)());
  };

  void Enter(SceneObject& tree);    // marks the tree as part of the scene, then wakes its components
  void Refresh(SceneObject& tree);  // calls OnWake, OnEnable or OnDisable of each component whose state has changed
  void Refresh(const std::vector<Ref<Component>>& components);
  void Disable(Component& component);
  void End(SceneObject& tree);  // calls OnDisable and OnDestroy of all components in the tree
  void End(Component& component);
  std::unique_ptr<SceneObject> Detach(SceneObject& object);
  void DestroyNow(SceneObject& object);
  void DestroyNow(Component& component);
  void DestroyLater(SceneObject& object);  // destroys the object at the end of the frame
  void DestroyLater(Component& component);

  Siblings roots;
  std::vector<Ref<Component>> waitingForStart;
  StepList fixedUpdates, updates, lateUpdates;
  std::vector<Ref<SceneObject>> objectsToDestroy;
  std::vector<Ref<Component>> componentsToDestroy;
  // Destroyed objects and components. Every Ref to them is null immediately, but their memory stays until the end of the
  // frame, because one of their own functions may still be running.
  std::vector<std::unique_ptr<SceneObject>> destroyedObjects;
  std::vector<std::unique_ptr<Component>> destroyedComponents;
  uint64_t version = 1;
};

template <class T>
T* World::Find(SceneObject::Search search) const {
  for (const auto& root : Roots())
    if (T* found = root->GetBelow<T>(search)) return found;
  return nullptr;
}

template <class T>
std::vector<T*> World::FindAll(SceneObject::Search search) const {
  std::vector<T*> all;
  for (const auto& root : Roots())
    for (T* found : root->AllBelow<T>(search)) all.push_back(found);
  return all;
}
