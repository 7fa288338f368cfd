#include "engine/ui/Layout.h"

#include <algorithm>
#include <cmath>

#include "engine/Engine.h"
#include "engine/ui/Canvases.h"
#include "engine/ui/Element.h"
#include "engine/ui/Text.h"

// --- arrangers -------------------------------------------------------------------------------------------------------

static constexpr float TOO_LITTLE_TO_SEE = 0.001f;
static constexpr int MOST_ROUNDS = 8;  // limit per frame, in case two layouts keep changing each other's result

static bool IsFar(glm::vec2 a, glm::vec2 b) {
  return std::abs(a.x - b.x) > TOO_LITTLE_TO_SEE || std::abs(a.y - b.y) > TOO_LITTLE_TO_SEE;
}

void Arranger::OnEnable() { engine->canvases.Add(*this); }

void Arranger::Resize(SceneObject& element, glm::vec2 extent) {
  if (!IsFar(element.Extent(), extent)) return;
  SetExtent(element, extent);
  hasChanged = true;
}

void Arranger::Move(SceneObject& element, glm::vec2 lowerLeft) {
  const glm::vec3 now = element.LocalPosition();
  const glm::vec2 place = lowerLeft - element.LowerLeft();
  if (!IsFar(now, place)) return;
  element.SetLocalPosition({place, now.z});
  hasChanged = true;
}

void Arrange(const std::vector<Ref<Arranger>>& arrangers) {
  bool hasChanged = true;
  for (int round = 0; hasChanged && round < MOST_ROUNDS; ++round) {
    hasChanged = false;
    for (size_t i = 0; i < arrangers.size(); ++i) {
      Arranger* arranger = arrangers[i].get();
      if (!arranger) continue;
      arranger->hasChanged = false;
      TryCall(*arranger, [&] { arranger->Arrange(); });
      hasChanged |= arranger->hasChanged;
    }
  }
}

static void CollectInnermostFirst(SceneObject& tree, std::vector<Ref<Arranger>>& found) {
  if (!tree.IsActive()) return;
  for (const auto& child : tree.Children()) CollectInnermostFirst(*child, found);
  for (const auto& component : tree.Components())
    if (auto* arranger = dynamic_cast<Arranger*>(component.get()); arranger && arranger->IsEnabled())
      found.emplace_back(arranger);
}

void UpdateLayout(SceneObject& tree) {
  std::vector<Ref<Arranger>> arrangers;
  CollectInnermostFirst(tree, arrangers);
  Arrange(arrangers);
}

// --- layouts ---------------------------------------------------------------------------------------------------------

// Returns the LayoutElement of a child, or null. Compares types without a dynamic_cast, which would be slow for every child
// in each frame.
static const LayoutElement* FindLayoutElement(const SceneObject& child) {
  for (const auto& component : child.Components())
    if (&component->Info() == &TypeInfo::Of<LayoutElement>()) return static_cast<const LayoutElement*>(component.get());
  return nullptr;
}

static glm::vec2 PreferredSize(const SceneObject& child) {
  glm::vec2 size = child.Extent();
  if (const LayoutElement* settings = FindLayoutElement(child))
    for (const int axis : {0, 1})
      if (settings->preferred[axis] >= 0) size[axis] = settings->preferred[axis];
  return size;
}

void Layout::Arrange() {
  static std::vector<SceneObject*> spare;  // reused by all layouts, to save allocations
  std::vector<SceneObject*> children = std::exchange(spare, {});
  children.clear();
  for (const auto& child : Object().Children()) {
    const LayoutElement* settings = FindLayoutElement(*child);
    if (!child->IsActiveSelf() || child->IsBeingDestroyed() || (settings && settings->isIgnored)) continue;
    if (!child->rect) child->rect = std::make_unique<ElementRect>();
    children.push_back(child.get());
  }
  const glm::vec2 needed = Place(children) + glm::vec2(padding.x + padding.z, padding.y + padding.w);
  const glm::vec2 extent = Object().Extent();
  const glm::vec2 fitting(fitsWidth ? needed.x : extent.x, fitsHeight ? needed.y : extent.y);
  if (IsFar(fitting, extent)) {
    Resize(Object(), fitting);
    Place(children);
  }
  spare = std::move(children);
}

glm::vec2 Layout::Room() const {
  return glm::max(Object().Extent() - glm::vec2(padding.x + padding.z, padding.y + padding.w), glm::vec2(0));
}

glm::vec2 Layout::Corner(glm::vec2 content) const {
  return Object().LowerLeft() + glm::vec2(padding.x, padding.y) + (Room() - content) * align;
}

void Layout::Describe(Type<Layout>& type) {
  type.Field("padding", &Layout::padding)
      .Field("align", &Layout::align)
      .Field("fitsWidth", &Layout::fitsWidth)
      .Field("fitsHeight", &Layout::fitsHeight);
}

glm::vec2 Stack::Place(const std::vector<SceneObject*>& children) {
  const int along = isVertical ? 1 : 0, across = 1 - along;
  const bool fills = stretches && !(isVertical ? fitsWidth : fitsHeight);
  const glm::vec2 room = Room();
  glm::vec2 content(0);
  for (SceneObject* child : children) {
    glm::vec2 size = PreferredSize(*child);
    if (fills) size[across] = room[across];
    Resize(*child, size);
    content[along] += size[along] + (child == children.front() ? 0 : spacing);
    content[across] = std::max(content[across], size[across]);
  }
  glm::vec2 place = Corner(content);
  if (keepsEnd && content[along] > room[along]) place[along] = Corner(room)[along] + (isVertical ? 0 : room.x - content.x);
  if (isVertical) place.y += content.y;
  for (SceneObject* child : children) {
    const glm::vec2 size = child->Extent();
    if (isVertical) place.y -= size.y;
    place[across] = Corner(size)[across];
    Move(*child, place);
    place[along] += isVertical ? -spacing : size.x + spacing;
  }
  return content;
}

void Stack::Describe(Type<Stack>& type) {
  type.Base<Layout>()
      .Field("spacing", &Stack::spacing)
      .Field("isVertical", &Stack::isVertical)
      .Field("stretches", &Stack::stretches)
      .Field("keepsEnd", &Stack::keepsEnd);
}
REGISTER_TYPE(Stack);

glm::vec2 Grid::Place(const std::vector<SceneObject*>& children) {
  const int count = static_cast<int>(children.size());
  if (count == 0) return glm::vec2(0);
  const glm::vec2 step = cell + spacing;
  const int fitting = static_cast<int>((Room().x + spacing.x + TOO_LITTLE_TO_SEE) / std::max(step.x, 1.0f));
  const int inRow = std::clamp(columns > 0 ? columns : fitting, 1, count);
  const int rows = (count + inRow - 1) / inRow;
  const glm::vec2 content = glm::vec2(inRow, rows) * step - spacing;
  const glm::vec2 topLeft = Corner(content) + glm::vec2(0, content.y - cell.y);
  for (int i = 0; i < count; ++i) {
    Resize(*children[static_cast<size_t>(i)], cell);
    Move(*children[static_cast<size_t>(i)], topLeft + glm::vec2(i % inRow, -(i / inRow)) * step);
  }
  return content;
}

void Grid::Describe(Type<Grid>& type) {
  type.Base<Layout>().Field("cell", &Grid::cell).Field("spacing", &Grid::spacing).Field("columns", &Grid::columns);
}
REGISTER_TYPE(Grid);

void LayoutElement::Describe(Type<LayoutElement>& type) {
  type.Field("preferred", &LayoutElement::preferred).Field("isIgnored", &LayoutElement::isIgnored);
}
REGISTER_TYPE(LayoutElement);

// --- content ---------------------------------------------------------------------------------------------------------

static glm::vec2 ContentSize(const SceneObject& element, bool width, bool height) {
  const glm::vec2 extent = element.Extent();
  if (const Text* text = element.Get<Text>()) return text->Measure(width ? 0 : extent.x);
  const Image* image = element.Get<Image>();
  if (!image || !image->sprite || image->sprite->size.x <= 0 || image->sprite->size.y <= 0) return extent;
  const glm::vec2 picture = image->sprite->size;
  if (width == height) return picture;
  return picture * (width ? extent.y / picture.y : extent.x / picture.x);
}

void FitContent::Arrange() {
  const glm::vec2 extent = Object().Extent(), content = ContentSize(Object(), width, height);
  Resize(Object(), {width ? content.x : extent.x, height ? content.y : extent.y});
}

void FitContent::Describe(Type<FitContent>& type) {
  type.Field("width", &FitContent::width).Field("height", &FitContent::height);
}
REGISTER_TYPE(FitContent);
