#pragma once

#include <glm/mat4x4.hpp>
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/scene/Component.h"
#include "engine/scene/Siblings.h"

// Where a canvas element lies in its parent: `anchorMin` and `anchorMax` are points of the parent's rectangle (0 to 1), the
// object's position is the way from them to its own `pivot`, and `size` is added to the distance between them.
struct Box {
  glm::vec2 anchorMin{0.5f}, anchorMax{0.5f}, pivot{0.5f}, size{100};
  float sunk = 0;  // how much lower it is seen while it is pressed; its position doesn't know
};

// A node of the scene's tree: a name, a place, an active switch, components and children. It owns its children.
//
// The transform is plain data that anybody may write: nothing is cached, so nothing can be stale.
// An object that stands in no scene is a template; its components never wake.
class SceneObject final : public Referable {
 public:
  static constexpr std::string_view FAMILY = "object";  // data may name a template where it wants an object

  explicit SceneObject(std::string name = "Object");
  ~SceneObject() override;

  std::string name;
  std::string tag, layer;

  // The place in the parent
  glm::vec3 position{0};     // of an element with a box: from its anchor
  glm::vec3 rotation{0};     // degrees, counter-clockwise; turned about z, then x, then y
  glm::vec3 scale{1};        // a negative x mirrors
  std::unique_ptr<Box> box;  // canvas elements only

  glm::mat4 ToParent() const;
  glm::mat4 ToWorld() const;
  glm::mat4 ToWorld(const glm::mat4& parentToWorld) const;  // for who walks the tree and knows it
  glm::vec3 LocalPosition() const;                          // from the parent's pivot, for elements with a box as well
  void SetLocalPosition(glm::vec3 position);
  glm::vec3 WorldPosition() const;
  void SetWorldPosition(glm::vec3 position);
  float WorldAngle() const;  // about z, in degrees
  glm::vec3 WorldScale() const;
  glm::vec2 Extent() const;     // the size that anchors and `size` make together; zero without a box
  glm::vec2 LowerLeft() const;  // the corner of the element's rectangle in its own coordinates

  // The tree
  SceneObject* Parent() const { return parent; }
  const Siblings::List& Children() const { return children.All(); }
  SceneObject* Child(std::string_view path) const;  // "a/b", ".." and "." work; hidden ones count
  using FindNamed = std::function<SceneObject*(const SceneObject& parent, std::string_view name)>;
  SceneObject* Child(std::string_view path, const FindNamed& find) const;  // for who has a quicker way for each step
  SceneObject& Root();
  std::string Path() const;
  enum class Keep { LOCAL_PLACE, WORLD_PLACE };
  void SetParent(SceneObject* parent, Keep keep = Keep::WORLD_PLACE);  // becomes the last child; null: a root of the scene
  void SetSiblingIndex(int index);                                     // within the number of children, whatever is asked
  int SiblingIndex() const;
  bool IsBefore(const SceneObject& other) const;  // in the order of the tree, which is that of drawing
  SceneObject& AddChild(std::string name);

  // Active
  bool IsActive() const { return isActive; }  // this one and all above it
  bool IsActiveSelf() const { return activeSelf; }
  void SetActive(bool active);
  void Show() { SetActive(true); }
  void Hide() { SetActive(false); }
  bool IsInScene() const { return isInScene; }
  void KeepAcrossScenes();  // survives scene loads, with all below it

  // Components. T may be a base class or an interface.
  template <class T>
  T& Add() {
    return static_cast<T&>(Add(std::unique_ptr<Component>(new T), TypeInfo::Of<T>()));
  }
  Component& Add(const TypeInfo& type);
  const std::vector<std::unique_ptr<Component>>& Components() const { return components; }
  template <class T>
  T* Get() const;
  template <class T>
  T& Need() const;
  template <class T>
  T* GetAbove() const;  // on itself or the nearest parent
  enum class Search { ACTIVE, ALL };
  template <class T>
  T* GetBelow(Search search = Search::ACTIVE) const;  // on itself, then depth first
  template <class T>
  std::vector<T*> AllBelow(Search search = Search::ACTIVE) const;

  // Goes at the end of the frame, with all below it; until then it stays a child of its parent. In a template: at once.
  void Destroy();
  void DestroyNow();
  bool IsDoomed() const { return isDoomed; }

  static void Describe(Type<SceneObject>& type);

 private:
  friend class Siblings;
  friend class World;
  friend class TreeCopy;

  Siblings& Around() const;  // it and those beside it
  Component& Add(std::unique_ptr<Component> component, const TypeInfo& type);
  template <class T, class Visit>
  bool VisitBelow(Search search, const Visit& visit) const;

  SceneObject* parent = nullptr;
  size_t place = 0;  // among its siblings, who keep it
  Siblings children;
  std::vector<std::unique_ptr<Component>> components;
  bool activeSelf = true;
  bool isActive = true;
  bool isInScene = false;
  bool isKept = false;
  bool isDoomed = false;
};

template <class T>
T* SceneObject::Get() const {
  for (const auto& component : components)
    if (T* found = dynamic_cast<T*>(component.get())) return found;
  return nullptr;
}

template <class T>
T& SceneObject::Need() const {
  if (T* found = Get<T>()) return *found;
  MissingObject::Throw(TypeName<T>());
}

template <class T>
T* SceneObject::GetAbove() const {
  for (const SceneObject* object = this; object; object = object->parent)
    if (T* found = object->Get<T>()) return found;
  return nullptr;
}

// Stops when `visit` says true.
template <class T, class Visit>
bool SceneObject::VisitBelow(Search search, const Visit& visit) const {
  if (search == Search::ACTIVE && !activeSelf) return false;
  for (const auto& component : components)
    if (T* found = dynamic_cast<T*>(component.get()))
      if (visit(*found)) return true;
  for (const auto& child : Children())
    if (child->VisitBelow<T>(search, visit)) return true;
  return false;
}

template <class T>
T* SceneObject::GetBelow(Search search) const {
  T* first = nullptr;
  VisitBelow<T>(search, [&](T& found) { return first = &found, true; });
  return first;
}

template <class T>
std::vector<T*> SceneObject::AllBelow(Search search) const {
  std::vector<T*> all;
  VisitBelow<T>(search, [&](T& found) { return all.push_back(&found), false; });
  return all;
}

// A copy of a template or of any living object, with all below it. References inside the copy point at the copy. It becomes
// the last child of `parent`, or a root of the scene, and wakes inside this call if it is active there.
SceneObject& Instantiate(const SceneObject& original, SceneObject* parent = nullptr,
                         std::optional<glm::vec3> worldPosition = {});

// The same for the object of a component; gives the copy's component.
template <class T>
  requires std::is_base_of_v<Component, T>
T& Instantiate(const T& original, SceneObject* parent = nullptr, std::optional<glm::vec3> worldPosition = {}) {
  const auto& siblings = original.Object().Components();
  size_t index = 0;
  while (siblings.at(index).get() != &original) ++index;
  return static_cast<T&>(*Instantiate(original.Object(), parent, worldPosition).Components().at(index));
}
