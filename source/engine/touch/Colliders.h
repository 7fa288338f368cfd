#pragma once

#include <array>
#include <functional>
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <span>
#include <vector>

#include "engine/scene/SceneObject.h"

// The shape of a thing of the world, for fingers and for contacts. Two colliders that begin to overlap tell the components
// of both their objects (OnContact); they tell it again only after they have parted.
class Collider : public Component {
 public:
  glm::vec2 offset{0};

  // As it stands in the world: an area with straight sides (a circle: one point) and everything within a distance of it.
  struct Outline {
    std::array<glm::vec2, 4> corners;
    size_t count = 0;
    float reach = 0;

    std::span<const glm::vec2> Corners() const { return std::span(corners).first(count); }
  };
  virtual Outline InWorld() const = 0;
  bool Contains(glm::vec2 worldPoint) const;

  void OnEnable() override;
  static void Describe(Type<Collider>& type);
};

class BoxCollider : public Collider {
 public:
  glm::vec2 size{1};  // world units, before scaling

  Outline InWorld() const override;
  static void Describe(Type<BoxCollider>& type);
};

class CircleCollider : public Collider {
 public:
  float radius = 0.5f;

  Outline InWorld() const override;
  static void Describe(Type<CircleCollider>& type);
};

// The same in space, for contacts alone. Only boxes along the axes and spheres.
class SolidCollider : public Component {
 public:
  glm::vec3 center{0};
  glm::vec3 size{1};
  bool isSphere = false;  // size.x is then its diameter

  glm::vec3 Middle() const;    // in the world
  glm::vec3 HalfSize() const;  // there as well

  void OnEnable() override;
  static void Describe(Type<SolidCollider>& type);
};

// Each active component of the object is told; an error of one does not keep it from the others.
void TellAll(SceneObject& object, const std::function<void(Component&)>& tell);

// The engine's side: finds the pairs that touch, once a fixed step.
class Contacts {
 public:
  void Add(Collider& collider);
  void Add(SolidCollider& collider);
  void Step();
  Collider* ColliderAt(glm::vec2 worldPoint) const;  // the one in front

 private:
  struct Pair {
    uint64_t slots;             // of both, to find it by
    Ref<Component> one, other;  // the one that became active first hears of it first
  };
  template <class Body, class T>
  void FindPairs(std::vector<Ref<T>>& list);
  bool TouchedBefore(const Pair& pair) const;

  std::vector<Ref<Collider>> colliders;
  std::vector<Ref<SolidCollider>> solids;
  std::vector<Pair> touching, touchedBefore;  // in the order of their slots
};
