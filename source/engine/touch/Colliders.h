#pragma once

#include <array>
#include <functional>
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <span>
#include <vector>

#include "engine/scene/SceneObject.h"

// The shape of an object in the world, for touches and for contacts. When two colliders begin to overlap, OnContact is
// called once on the components of both objects. The colliders must part before it is called again.
class Collider : public Component {
 public:
  glm::vec2 offset{0};

  // The collider's shape in the world. A box has four corners and a `reach` of 0. A circle has one corner, its middle, and
  // its radius is the `reach`.
  struct Outline {
    std::array<glm::vec2, 4> corners;
    size_t count = 0;
    float reach = 0;

    std::span<const glm::vec2> Corners() const { return std::span(corners).first(count); }
  };
  virtual Outline WorldOutline() const = 0;
  bool Contains(glm::vec2 worldPoint) const;

  void OnEnable() override;
  static void Describe(Type<Collider>& type);
};

class BoxCollider : public Collider {
 public:
  glm::vec2 size{1};  // in world units, before the object's scale is applied

  Outline WorldOutline() const override;
  static void Describe(Type<BoxCollider>& type);
};

class CircleCollider : public Collider {
 public:
  float radius = 0.5f;

  Outline WorldOutline() const override;
  static void Describe(Type<CircleCollider>& type);
};

// A 3D collider: a box along the axes, or a sphere. It only has contacts with other SolidColliders; fingers can't touch it.
class SolidCollider : public Component {
 public:
  glm::vec3 center{0};
  glm::vec3 size{1};
  bool isSphere = false;  // true: a sphere with the diameter size.x; false: a box

  glm::vec3 Middle() const;    // in world coordinates
  glm::vec3 HalfSize() const;  // in world units

  void OnEnable() override;
  static void Describe(Type<SolidCollider>& type);
};

// Calls `call` for each active component of the object. An error in one call doesn't stop the others.
void ForEachActiveComponent(SceneObject& object, const std::function<void(Component&)>& call);

// Finds the pairs of colliders that touch, once per fixed step.
class Contacts {
 public:
  void Add(Collider& collider);
  void Add(SolidCollider& collider);
  void Step();
  Collider* ColliderAt(glm::vec2 worldPoint) const;  // the frontmost collider at this point; null: none

 private:
  struct Pair {
    uint64_t slots;             // Slot() of both colliders in one number, by which pairs are sorted
    Ref<Component> one, other;  // `one` became active first, so its OnContact is called first
  };
  template <class Body, class T>
  void FindPairs(std::vector<Ref<T>>& list);
  bool TouchedBefore(const Pair& pair) const;

  std::vector<Ref<Collider>> colliders;
  std::vector<Ref<SolidCollider>> solids;
  std::vector<Pair> touching, touchedBefore;  // the pairs of this fixed step and of the previous one, sorted by Pair::slots
};
