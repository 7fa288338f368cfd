#include "engine/touch/Colliders.h"

#include <algorithm>
#include <limits>

#include "engine/Engine.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/scene/FlatTransform.h"

// --- shapes ----------------------------------------------------------------------------------------------------------

namespace {

using Outline = Collider::Outline;

struct Range {
  float least, most;
};

// Returns the range that a shape covers on an axis.
Range Project(const Outline& outline, glm::vec2 axis) {
  Range range = {std::numeric_limits<float>::max(), std::numeric_limits<float>::lowest()};
  for (const glm::vec2 corner : outline.Corners()) {
    const float along = glm::dot(corner, axis);
    range = {std::min(range.least, along), std::max(range.most, along)};
  }
  const float reach = outline.reach * glm::length(axis);
  return {range.least - reach, range.most + reach};
}

bool IsApart(const Outline& a, const Outline& b, glm::vec2 axis) {
  const Range one = Project(a, axis), other = Project(b, axis);
  return one.most < other.least || other.most < one.least;
}

// Whether a line parallel to a side of `a` separates the two convex shapes. If `a` is a circle, which has no sides, tests a
// line between the circle and the nearest corner of `b`.
bool IsApartBeside(const Outline& a, const Outline& b) {
  const auto corners = a.Corners();
  if (corners.size() == 1) {
    const auto distance = [&](glm::vec2 corner) { return glm::distance(corner, corners[0]); };
    return IsApart(a, b, *std::ranges::min_element(b.Corners(), {}, distance) - corners[0]);
  }
  for (size_t i = 0; i < corners.size(); ++i) {
    const glm::vec2 side = corners[(i + 1) % corners.size()] - corners[i];
    if (IsApart(a, b, {-side.y, side.x})) return true;
  }
  return false;
}

bool Overlap(const Outline& a, const Outline& b) { return !IsApartBeside(a, b) && !IsApartBeside(b, a); }

}  // namespace

void Collider::OnEnable() { engine->contacts.Add(*this); }
bool Collider::Contains(glm::vec2 worldPoint) const { return Overlap(WorldOutline(), {{worldPoint}, 1}); }
void Collider::Describe(Type<Collider>& type) { type.Field("offset", &Collider::offset); }

Collider::Outline BoxCollider::WorldOutline() const {
  const FlatTransform flat(Object().ToWorld());
  const glm::vec2 least = offset - size / 2.0f, most = offset + size / 2.0f;
  return {{flat.Apply(least), flat.Apply({most.x, least.y}), flat.Apply(most), flat.Apply({least.x, most.y})}, 4};
}

void BoxCollider::Describe(Type<BoxCollider>& type) { type.Base<Collider>().Field("size", &BoxCollider::size); }
REGISTER_TYPE(BoxCollider);

Collider::Outline CircleCollider::WorldOutline() const {
  const FlatTransform flat(Object().ToWorld());
  return {{flat.Apply(offset)}, 1, radius * std::max(glm::length(flat.right), glm::length(flat.up))};
}

void CircleCollider::Describe(Type<CircleCollider>& type) { type.Base<Collider>().Field("radius", &CircleCollider::radius); }
REGISTER_TYPE(CircleCollider);

void SolidCollider::OnEnable() { engine->contacts.Add(*this); }
glm::vec3 SolidCollider::Middle() const { return Object().ToWorld() * glm::vec4(center, 1); }

glm::vec3 SolidCollider::HalfSize() const {
  const glm::vec3 scale = glm::abs(Object().WorldScale());
  return isSphere ? glm::vec3(size.x * std::max({scale.x, scale.y, scale.z}) / 2) : size * scale / 2.0f;
}

void SolidCollider::Describe(Type<SolidCollider>& type) {
  type.Field("center", &SolidCollider::center)
      .Field("size", &SolidCollider::size)
      .Field("isSphere", &SolidCollider::isSphere);
}
REGISTER_TYPE(SolidCollider);

void ForEachActiveComponent(SceneObject& object, const std::function<void(Component&)>& call) {
  std::vector<Ref<Component>> listeners;  // a copy, because a call may change the object's components
  for (const auto& component : object.Components()) listeners.emplace_back(*component);
  for (const Ref<Component>& listener : listeners)
    if (listener && listener->IsActive()) TryCall(*listener, [&] { call(*listener); });
}

// --- contacts --------------------------------------------------------------------------------------------------------

namespace {

// The shape of a collider during one fixed step, with its bounds for a quick first test.
struct FlatBody {
  FlatBody(Collider& collider, size_t number)
      : collider(&collider),
        number(number),
        outline(collider.WorldOutline()),
        extent(Project(outline, {1, 0})),
        height(Project(outline, {0, 1})) {}
  bool Touches(const FlatBody& other) const {
    return height.least <= other.height.most && other.height.least <= height.most && Overlap(outline, other.outline);
  }

  Component* collider;
  size_t number;  // colliders are numbered in the order in which they became active
  Outline outline;
  Range extent, height;
};

struct SolidBody {
  SolidBody(SolidCollider& collider, size_t number)
      : collider(&collider),
        number(number),
        isSphere(collider.isSphere),
        middle(collider.Middle()),
        half(collider.HalfSize()),
        extent{middle.x - half.x, middle.x + half.x} {}

  bool Touches(const SolidBody& other) const {
    if (isSphere && other.isSphere) return glm::distance(middle, other.middle) <= half.x + other.half.x;
    if (isSphere) return other.Touches(*this);
    if (!other.isSphere) return glm::all(glm::lessThanEqual(glm::abs(middle - other.middle), half + other.half));
    return glm::distance(glm::clamp(other.middle, middle - half, middle + half), other.middle) <= other.half.x;
  }

  Component* collider;
  size_t number;
  bool isSphere;
  glm::vec3 middle, half;
  Range extent;
};

}  // namespace

void Contacts::Add(Collider& collider) { AddIfMissing(colliders, collider); }
void Contacts::Add(SolidCollider& collider) { AddIfMissing(solids, collider); }

void Contacts::Step() {
  std::swap(touching, touchedBefore);
  touching.clear();
  FindPairs<FlatBody>(colliders);
  FindPairs<SolidBody>(solids);
  std::vector<Pair> begun;
  std::ranges::copy_if(touching, std::back_inserter(begun), [this](const Pair& pair) { return !TouchedBefore(pair); });
  std::ranges::sort(touching, {}, &Pair::slots);
  // Calls OnContact on the components of a collider's object, unless an earlier call has destroyed one of the two colliders.
  const auto tell = [](const Ref<Component>& collider, const Ref<Component>& other) {
    if (!collider || !other) return;
    ForEachActiveComponent(collider->Object(), [&](Component& listener) {
      if (other) listener.OnContact(*other);
    });
  };
  for (const Pair& pair : begun) {
    tell(pair.one, pair.other);
    tell(pair.other, pair.one);
  }
}

bool Contacts::TouchedBefore(const Pair& pair) const {
  const auto before = std::ranges::lower_bound(touchedBefore, pair.slots, {}, &Pair::slots);
  return before != touchedBefore.end() && before->one == pair.one && before->other == pair.other;
}

// Finds the pairs that touch. The colliders are sorted from left to right, so that only neighbours are compared.
template <class Body, class T>
void Contacts::FindPairs(std::vector<Ref<T>>& list) {
  std::erase_if(list, [](const Ref<T>& collider) { return !collider || !collider->IsActive(); });
  if (list.size() < 2) return;
  std::vector<Body> bodies;
  bodies.reserve(list.size());
  for (const Ref<T>& collider : list) bodies.emplace_back(*collider, bodies.size());
  std::ranges::sort(bodies, {}, [](const Body& body) { return body.extent.least; });
  for (size_t i = 0; i < bodies.size(); ++i)
    for (size_t k = i + 1; k < bodies.size() && bodies[k].extent.least <= bodies[i].extent.most; ++k) {
      const Body &one = bodies[i], &other = bodies[k];
      if (&one.collider->Object() == &other.collider->Object() || !one.Touches(other)) continue;
      Component& first = *(one.number < other.number ? one : other).collider;
      Component& second = *(one.number < other.number ? other : one).collider;
      touching.push_back({uint64_t{first.Slot()} << 32 | second.Slot(), first, second});
    }
}

static bool IsInFront(const Collider& a, const Collider& b) {
  const auto orderOf = [](const Collider& collider) {
    const auto* picture = collider.Object().GetBelow<SpriteRenderer>();
    return picture ? picture->order : 0;
  };
  const int here = orderOf(a), there = orderOf(b);
  if (here != there) return here > there;
  const float depth = a.Object().WorldPosition().z, otherDepth = b.Object().WorldPosition().z;
  return depth != otherDepth ? depth < otherDepth : b.Object().IsBefore(a.Object());
}

Collider* Contacts::ColliderAt(glm::vec2 worldPoint) const {
  Collider* front = nullptr;
  for (const Ref<Collider>& collider : colliders)
    if (collider && collider->IsActive() && collider->Contains(worldPoint))
      if (!front || IsInFront(*collider, *front)) front = collider.get();
  return front;
}
