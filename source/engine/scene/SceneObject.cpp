#include "engine/scene/SceneObject.h"

#include <algorithm>
#include <cmath>
#include <glm/matrix.hpp>
#include <glm/trigonometric.hpp>

#include "engine/Engine.h"
#include "engine/scene/World.h"

SceneObject::SceneObject(std::string name) : name(std::move(name)) {}

SceneObject::~SceneObject() = default;

// --- place -----------------------------------------------------------------------------------------------------------

namespace {

struct Turn {
  float sine, cosine;
};

// Returns the sine and cosine of an angle. Splits off whole quarter turns first, so that right angles are exact and the rest
// needs only a few terms of the Taylor series.
Turn TurnBy(float degrees) {
  const long quarters = std::lrint(degrees * (1 / 90.0f));
  const float x = glm::radians(degrees - static_cast<float>(quarters) * 90), xx = x * x;
  const float sine = x * (1 - xx * (1 / 6.0f - xx * (1 / 120.0f - xx * (1 / 5040.0f))));
  const float cosine = 1 - xx * (1 / 2.0f - xx * (1 / 24.0f - xx * (1 / 720.0f - xx * (1 / 40320.0f))));
  const bool isOdd = quarters & 1;
  const float s = isOdd ? cosine : sine, c = isOdd ? sine : cosine;
  return {quarters & 2 ? -s : s, (quarters + 1) & 2 ? -c : c};
}

}  // namespace

glm::mat4 SceneObject::ToParent() const { return ToWorld(glm::mat4(1)); }
glm::mat4 SceneObject::ToWorld() const { return ToWorld(parent ? parent->ToWorld() : glm::mat4(1)); }

// Returns early if the object is only rotated about z, as most are. That saves half the multiplications.
glm::mat4 SceneObject::ToWorld(const glm::mat4& from) const {
  const glm::vec3 place = LocalPosition() - glm::vec3(0, rect ? rect->pressOffset : 0, 0);
  const glm::vec4 origin = from[0] * place.x + from[1] * place.y + from[2] * place.z + from[3];
  const auto [sz, cz] = TurnBy(rotation.z);
  if (rotation.x == 0 && rotation.y == 0)
    return {(from[0] * cz + from[1] * sz) * scale.x, (from[1] * cz - from[0] * sz) * scale.y, from[2] * scale.z, origin};
  const auto [sx, cx] = TurnBy(rotation.x);
  const auto [sy, cy] = TurnBy(rotation.y);
  const glm::vec3 right(cy * cz + sy * sx * sz, cx * sz, -sy * cz + cy * sx * sz);
  const glm::vec3 up(-cy * sz + sy * sx * cz, cx * cz, sy * sz + cy * sx * cz);
  const glm::vec3 forward(sy * cx, -sx, cy * cx);
  return {from * glm::vec4(right * scale.x, 0), from * glm::vec4(up * scale.y, 0), from * glm::vec4(forward * scale.z, 0),
          origin};
}

static glm::vec3 AnchorPoint(const SceneObject& object) {
  const SceneObject* parent = object.Parent();
  if (!object.rect || !parent || !parent->rect) return glm::vec3(0);
  const ElementRect& rect = *object.rect;
  const glm::vec2 inParent = rect.anchorMin + (rect.anchorMax - rect.anchorMin) * rect.pivot;
  const glm::vec2 part = inParent - parent->rect->pivot;
  return part == glm::vec2(0) ? glm::vec3(0) : glm::vec3(parent->Extent() * part, 0);
}

glm::vec3 SceneObject::LocalPosition() const { return rect ? position + AnchorPoint(*this) : position; }
void SceneObject::SetLocalPosition(glm::vec3 place) { position = place - AnchorPoint(*this); }
glm::vec3 SceneObject::WorldPosition() const { return ToWorld()[3]; }

// Inverts a transform, even if one of its axes has scale 0: such an axis is given a length first.
static glm::mat4 InvertTransform(glm::mat4 toWorld) {
  for (int i = 0; i < 3; ++i) {
    if (toWorld[i] != glm::vec4(0)) continue;
    const glm::vec3 across = glm::cross(glm::vec3(toWorld[(i + 1) % 3]), glm::vec3(toWorld[(i + 2) % 3]));
    toWorld[i] = across == glm::vec3(0) ? glm::mat4(1)[i] : glm::vec4(glm::normalize(across), 0);
  }
  return glm::inverse(toWorld);
}

void SceneObject::SetWorldPosition(glm::vec3 place) {
  SetLocalPosition(parent ? glm::vec3(InvertTransform(parent->ToWorld()) * glm::vec4(place, 1)) : place);
}

float SceneObject::WorldAngle() const {
  const glm::mat4 world = ToWorld();
  return glm::degrees(std::atan2(-world[1][0], world[1][1]));
}

glm::vec3 SceneObject::WorldScale() const { return parent ? parent->WorldScale() * scale : scale; }

glm::vec2 SceneObject::Extent() const {
  if (!rect) return glm::vec2(0);
  const bool followsParent = rect->anchorMin != rect->anchorMax && parent && parent->rect;
  return followsParent ? parent->Extent() * (rect->anchorMax - rect->anchorMin) + rect->size : rect->size;
}

glm::vec2 SceneObject::LowerLeft() const { return rect ? -Extent() * rect->pivot : glm::vec2(0); }

// --- tree ------------------------------------------------------------------------------------------------------------

static SceneObject* FirstNamed(const SceneObject& parent, std::string_view name) {
  for (const auto& child : parent.Children())
    if (child->name == name) return child.get();
  return nullptr;
}

SceneObject* SceneObject::Child(std::string_view path) const { return Child(path, FirstNamed); }

SceneObject* SceneObject::Child(std::string_view path, const FindNamed& find) const {
  const SceneObject* at = this;
  while (at && !path.empty()) {
    const size_t slash = std::min(path.find('/'), path.size());
    const std::string_view step = path.substr(0, slash);
    path.remove_prefix(std::min(slash + 1, path.size()));
    if (step == "..")
      at = at->parent;
    else if (!step.empty() && step != ".")
      at = find(*at, step);
  }
  return const_cast<SceneObject*>(at);
}

SceneObject& SceneObject::Root() { return parent ? parent->Root() : *this; }
std::string SceneObject::Path() const { return parent ? parent->Path() + "/" + name : name; }

void SceneObject::SetParent(SceneObject* newParent, Keep keep) {
  if (newParent == parent && isInScene) return SetSiblingIndex(std::numeric_limits<int>::max());
  for (const SceneObject* above = newParent; above; above = above->parent)
    if (above == this) throw std::logic_error("\"" + name + "\" can't be moved below itself");
  const glm::mat4 world = ToWorld();
  std::unique_ptr<SceneObject> self = engine->world.Detach(*this);
  if (keep == Keep::WORLD_PLACE) {
    parent = newParent;  // SetLocalPosition needs the new parent for the anchors
    const glm::mat4 local = newParent ? InvertTransform(newParent->ToWorld()) * world : world;
    const glm::mat3 axes(local);
    scale = {glm::length(axes[0]), glm::length(axes[1]), glm::length(axes[2])};
    const glm::vec3 depth = scale.z != 0 ? axes[2] : glm::vec3(0, 0, 1);  // a flat object can be mirrored, too
    if (glm::dot(glm::cross(axes[0], axes[1]), depth) < 0) scale.x = -scale.x;
    const auto axis = [&](int i) { return scale[i] != 0 ? axes[i] / scale[i] : glm::vec3(0); };
    const glm::vec3 right = axis(0), up = axis(1), forward = axis(2);
    rotation = glm::degrees(glm::vec3(std::asin(std::clamp(-forward.y, -1.0f, 1.0f)), std::atan2(forward.x, forward.z),
                                      std::atan2(right.y, up.y)));
    SetLocalPosition(local[3]);
  }
  engine->world.Adopt(std::move(self), newParent);
}

Siblings& SceneObject::SiblingList() const { return parent ? parent->children : engine->world.roots; }

void SceneObject::SetSiblingIndex(int index) {
  if (!parent) return;
  const int last = static_cast<int>(parent->Children().size()) - 1;
  parent->children.Move(*this, static_cast<size_t>(std::clamp(index, 0, last)));
  ++engine->world.version;
}

int SceneObject::SiblingIndex() const { return parent ? static_cast<int>(SiblingList().IndexOf(*this)) : 0; }

bool SceneObject::IsBefore(const SceneObject& other) const {
  const auto wayTo = [](const SceneObject* object) {
    std::vector<const SceneObject*> way;
    for (; object; object = object->parent) way.insert(way.begin(), object);
    return way;
  };
  const auto mine = wayTo(this), theirs = wayTo(&other);
  const auto [here, there] = std::ranges::mismatch(mine, theirs);
  if (here == mine.end() || there == theirs.end()) return there != theirs.end();
  const Siblings& siblings = (*here)->SiblingList();
  return siblings.IndexOf(**here) < siblings.IndexOf(**there);
}

SceneObject& SceneObject::AddChild(std::string childName) {
  auto child = std::make_unique<SceneObject>(std::move(childName));
  if (rect) child->rect = std::make_unique<ElementRect>();
  return engine->world.Adopt(std::move(child), this);
}

// --- life ------------------------------------------------------------------------------------------------------------

void SceneObject::SetActive(bool active) {
  if (activeSelf == active) return;
  activeSelf = active;
  if (isInScene) engine->world.Enter(*this);
}

void SceneObject::KeepAcrossScenes() { Root().isKept = true; }

Component& SceneObject::Add(const TypeInfo& type) {
  std::unique_ptr<Referable> made = type.make();
  Component& component = dynamic_cast<Component&>(*made);
  made.release();
  return Add(std::unique_ptr<Component>(&component), type);
}

Component& SceneObject::Add(std::unique_ptr<Component> component, const TypeInfo& type) {
  Component& added = *component;
  added.object = this;
  added.info = &type;
  components.push_back(std::move(component));
  if (isInScene) {
    ++engine->world.version;
    engine->world.Refresh({added});
  }
  return added;
}

void SceneObject::Destroy() {
  if (isInScene)
    engine->world.DestroyLater(*this);
  else
    DestroyNow();
}

void SceneObject::DestroyNow() { engine->world.DestroyNow(*this); }

void SceneObject::Describe(Type<SceneObject>& type) {
  type.Action("SetActive", &SceneObject::SetActive)
      .Action("Show", &SceneObject::Show)
      .Action("Hide", &SceneObject::Hide)
      .Action("Destroy", &SceneObject::Destroy);
}

// --- copies ----------------------------------------------------------------------------------------------------------

// Copies all objects and components of a tree first and their fields afterwards, because a field may refer to any of them.
class TreeCopy {
 public:
  static std::unique_ptr<SceneObject> Make(const SceneObject& original) {
    static Copies copies;
    copies.Clear();
    std::unique_ptr<SceneObject> copy = Shape(original, copies);
    Fill(original, *copy, copies);
    return copy;
  }

 private:
  static std::unique_ptr<SceneObject> Shape(const SceneObject& original, Copies& copies) {
    auto copy = std::make_unique<SceneObject>(original.name);
    copies.Add(original, *copy);
    copy->tag = original.tag;
    copy->layer = original.layer;
    copy->position = original.position;
    copy->rotation = original.rotation;
    copy->scale = original.scale;
    if (original.rect) copy->rect = std::make_unique<ElementRect>(*original.rect);
    copy->activeSelf = original.activeSelf;
    copy->components.reserve(original.components.size());
    for (const auto& component : original.components) {
      Component& added = copy->Add(component->Info());
      added.isEnabled = component->isEnabled;
      copies.Add(*component, added);
    }
    copy->children.Reserve(original.Children().size());
    for (const auto& child : original.Children()) copy->children.Add(Shape(*child, copies)).parent = copy.get();
    return copy;
  }

  static void Fill(const SceneObject& original, SceneObject& copy, const Copies& copies) {
    for (size_t i = 0; i < original.components.size(); ++i) {
      const Component& from = *original.components[i];
      from.Info().Copy(dynamic_cast<const void*>(&from), dynamic_cast<void*>(copy.components[i].get()), copies);
    }
    for (size_t i = 0; i < original.Children().size(); ++i) Fill(*original.Children()[i], *copy.Children()[i], copies);
  }
};

SceneObject& Instantiate(const SceneObject& original, SceneObject* parent, std::optional<glm::vec3> worldPosition) {
  return engine->world.Adopt(TreeCopy::Make(original), parent, worldPosition);
}
