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

// The rectangle of a canvas element. `anchorMin` and `anchorMax` are the corners of an area in the parent's rectangle, from
// 0 to 1. The element is as large as this area, plus `size`. `pivot` is a point of the element, from 0 to 1. The object's
// position is the way from the same point of the area to the pivot: with pivot 0.5 and position 0, the element is in the
// middle of the area.
struct ElementRect {
  glm::vec2 anchorMin{0.5f}, anchorMax{0.5f}, pivot{0.5f}, size{100};
  float pressOffset = 0;  // how much lower the element is drawn while it is pressed; its position stays the same
};

// A node of the scene's tree, with a name, a transform, an on/off switch, components and children. It owns its children.
//
// Any code may write to the transform's fields: no result is cached, so nothing has to be updated. An object that isn't in
// the scene is a template: the hooks of its components aren't called.
class SceneObject final : public Referable {
 public:
  static constexpr std::string_view FAMILY = "object";  // the family of resources that templates belong to (Resources.h)

  explicit SceneObject(std::string name = "Object");
  ~SceneObject() override;

  std::string name;
  std::string tag, layer;

  // The transform, relative to the parent
  glm::vec3 position{0};              // relative to the parent's pivot; on a canvas, to the anchors
  glm::vec3 rotation{0};              // degrees, counter-clockwise; turned around z, then x, then y
  glm::vec3 scale{1};                 // a negative x mirrors the object
  std::unique_ptr<ElementRect> rect;  // only set for canvas elements

  glm::mat4 ToParent() const;
  glm::mat4 ToWorld() const;
  glm::mat4 ToWorld(const glm::mat4& parentToWorld) const;  // faster if the parent's matrix is known already
  glm::vec3 LocalPosition() const;                          // always relative to the parent's pivot, unlike `position`
  void SetLocalPosition(glm::vec3 position);
  glm::vec3 WorldPosition() const;
  void SetWorldPosition(glm::vec3 position);
  float WorldAngle() const;  // rotation around the z axis, in degrees
  glm::vec3 WorldScale() const;
  glm::vec2 Extent() const;     // width and height of a canvas element; zero for other objects
  glm::vec2 LowerLeft() const;  // lower left corner of the element's rectangle, relative to its pivot

  // The tree
  SceneObject* Parent() const { return parent; }
  const Siblings::List& Children() const { return children.All(); }
  SceneObject* Child(std::string_view path) const;  // a path such as "a/b" or "../c"; also finds hidden objects
  using FindNamed = std::function<SceneObject*(const SceneObject& parent, std::string_view name)>;
  SceneObject* Child(std::string_view path, const FindNamed& find) const;  // looks up each name in the path with `find`
  SceneObject& Root();
  std::string Path() const;
  enum class Keep { LOCAL_PLACE, WORLD_PLACE };
  // Makes this object the last child of `parent`, or a root of the scene if `parent` is null.
  void SetParent(SceneObject* parent, Keep keep = Keep::WORLD_PLACE);
  void SetSiblingIndex(int index);  // clamped to the valid range; does nothing for a root
  int SiblingIndex() const;
  bool IsBefore(const SceneObject& other) const;  // whether this object comes first in the tree, and so is drawn first
  SceneObject& AddChild(std::string name);

  // On and off. An object that is off isn't drawn or updated, and neither is anything below it.
  bool IsActive() const { return isActive; }  // this object and all its parents are switched on
  bool IsActiveSelf() const { return activeSelf; }
  void SetActive(bool active);
  void Show() { SetActive(true); }
  void Hide() { SetActive(false); }
  bool IsInScene() const { return isInScene; }
  void KeepAcrossScenes();  // the whole tree that this object belongs to survives scene loads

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
  T* GetAbove() const;  // searches this object, then its parents
  enum class Search { ACTIVE, ALL };
  template <class T>
  T* GetBelow(Search search = Search::ACTIVE) const;  // searches this object, then all below it, depth first
  template <class T>
  std::vector<T*> AllBelow(Search search = Search::ACTIVE) const;

  // Destroys the object and all below it at the end of the frame, and leaves them in the tree until then. An object inside a
  // template is destroyed immediately; the template itself can't be destroyed.
  void Destroy();
  void DestroyNow();
  bool IsBeingDestroyed() const { return isBeingDestroyed; }

  static void Describe(Type<SceneObject>& type);

 private:
  friend class Siblings;
  friend class World;
  friend class TreeCopy;

  Siblings& SiblingList() const;  // the list that holds this object: its parent's children, or the scene's roots
  Component& Add(std::unique_ptr<Component> component, const TypeInfo& type);
  template <class T, class Visit>
  bool VisitBelow(Search search, const Visit& visit) const;

  SceneObject* parent = nullptr;
  size_t siblingIndex = 0;  // kept up to date by Siblings
  Siblings children;
  std::vector<std::unique_ptr<Component>> components;
  bool activeSelf = true;
  bool isActive = true;
  bool isInScene = false;
  bool isKept = false;
  bool isBeingDestroyed = false;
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

// Calls `visit` for each T in this object and below it, until `visit` returns true.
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

// Copies a template or any other object, with all below it. References inside the copy point to copied objects, not to the
// originals. The copy becomes the last child of `parent`, or a root of the scene if `parent` is null. If the copy is active
// in the scene, OnWake and OnEnable of its components are called before this function returns.
SceneObject& Instantiate(const SceneObject& original, SceneObject* parent = nullptr,
                         std::optional<glm::vec3> worldPosition = {});

// Copies the object of a component and returns the copied component.
template <class T>
  requires std::is_base_of_v<Component, T>
T& Instantiate(const T& original, SceneObject* parent = nullptr, std::optional<glm::vec3> worldPosition = {}) {
  const auto& siblings = original.Object().Components();
  size_t index = 0;
  while (siblings.at(index).get() != &original) ++index;
  return static_cast<T&>(*Instantiate(original.Object(), parent, worldPosition).Components().at(index));
}
