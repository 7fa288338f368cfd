#pragma once

#include <memory>
#include <vector>

#include "engine/scene/SceneObject.h"

// All living objects, and their steps through life. The engine's loop calls the steps in its one visible order.
class World {
 public:
  World();
  ~World();

  const Siblings::List& Roots() const { return roots.All(); }

  // Takes a finished tree into the world and wakes what is active in it.
  SceneObject& Adopt(std::unique_ptr<SceneObject> tree, SceneObject* parent = nullptr,
                     std::optional<glm::vec3> worldPosition = {});
  // Destroys every root that is not kept across scenes, and all that was about to be destroyed.
  void DestroyScene();
  void DestroyEverything();

  // The steps of a frame
  void RunStarts();
  void RunFixedUpdates();
  void RunUpdates();
  void RunLateUpdates();
  void DestroyDoomed();
  void TellPause(bool paused);
  void TellQuit();

  // Searches go through the roots in the order in which they came, depth first.
  template <class T>
  T* Find(SceneObject::Search search = SceneObject::Search::ACTIVE) const;
  template <class T>
  std::vector<T*> FindAll(SceneObject::Search search = SceneObject::Search::ACTIVE) const;
  SceneObject* FindObject(std::string_view nameOrPath) const;  // active ones first

  // Grows whenever an object is added, removed, moved in the tree, shown or hidden, and with each new or removed component.
  uint64_t Version() const { return version; }

 private:
  friend class Component;
  friend class SceneObject;
  friend class TreeCopy;

  struct StepList {
    std::vector<Ref<Component>> components;
    void Run(void (Component::*step)());
  };

  void Enter(SceneObject& tree);    // marks it as part of the scene, then wakes
  void Refresh(SceneObject& tree);  // wakes, enables and disables whatever should be so now
  void Refresh(const std::vector<Ref<Component>>& components);
  void Disable(Component& component);
  void End(SceneObject& tree);  // the last steps of all that lives in it
  void End(Component& component);
  std::unique_ptr<SceneObject> Detach(SceneObject& object);
  void Bury(SceneObject& object);
  void Bury(Component& component);
  void Doom(SceneObject& object);
  void Doom(Component& component);

  Siblings roots;
  std::vector<Ref<Component>> waitingForStart;
  StepList fixedUpdates, updates, lateUpdates;
  std::vector<Ref<SceneObject>> doomedObjects;
  std::vector<Ref<Component>> doomedComponents;
  // What has been destroyed reads as nothing at once, but its memory stays until the end of the frame: one of its own
  // operations may still be running.
  std::vector<std::unique_ptr<SceneObject>> buriedObjects;
  std::vector<std::unique_ptr<Component>> buriedComponents;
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
