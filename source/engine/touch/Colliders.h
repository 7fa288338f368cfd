#pragma once

#include <vector>

#include "engine/scene/SceneObject.h"

// The shape of a thing of the world, for fingers and for contacts. Two colliders that begin to overlap tell the components
// of both their objects (OnContact).
class Collider : public Component {
 public:
  glm::vec2 offset{0};

  virtual bool Contains(glm::vec2 worldPoint) const = 0;
  void OnEnable() override;
};

class BoxCollider : public Collider {
 public:
  glm::vec2 size{1};  // world units, before scaling

  bool Contains(glm::vec2 worldPoint) const override;
  static void Describe(Type<BoxCollider>& type);
};

class CircleCollider : public Collider {
 public:
  float radius = 0.5f;

  bool Contains(glm::vec2 worldPoint) const override;
  static void Describe(Type<CircleCollider>& type);
};

// The same in space. Only boxes along the axes and spheres.
class SolidCollider : public Component {
 public:
  glm::vec3 center{0};
  glm::vec3 size{1};
  bool isSphere = false;  // size.x is then its diameter

  void OnEnable() override;
  static void Describe(Type<SolidCollider>& type);
};

// The engine's side: finds the pairs that touch, once a fixed step.
class Contacts {
 public:
  void Add(Component& collider);
  void Step();
  Component* ColliderAt(glm::vec2 worldPoint) const;  // the one in front

 private:
  std::vector<Ref<Component>> colliders;
  std::vector<std::pair<Ref<Component>, Ref<Component>>> touching;
};
