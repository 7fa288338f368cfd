#include "engine/ui/Canvases.h"

#include <algorithm>
#include <ranges>

#include "engine/Engine.h"
#include "engine/scene/FlatTransform.h"
#include "engine/scene/World.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Clip.h"
#include "engine/ui/Element.h"
#include "engine/ui/GlyphCache.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/Layout.h"

namespace {

int Depth(const Ref<Arranger>& arranger) {
  int depth = 0;
  for (const SceneObject* object = &arranger->Object(); object; object = object->Parent()) ++depth;
  return depth;
}

// Returns the topmost graphic at a point. What is drawn last is on top, so the search goes backwards through the tree.
Graphic* TopmostAt(const SceneObject& object, const glm::mat4& toScreen, glm::vec2 point) {
  const auto own = FlatTransform(toScreen).ApplyInverse(point);
  const bool isInside = own && IsInside(object, *own);
  if (!isInside && object.Get<Clip>()) return nullptr;
  for (const auto& child : object.Children() | std::views::reverse) {
    if (!child->IsActiveSelf() || child->Get<Canvas>()) continue;
    if (Graphic* found = TopmostAt(*child, toScreen * child->ToParent(), point)) return found;
  }
  if (!isInside) return nullptr;
  for (const auto& component : object.Components() | std::views::reverse) {
    auto* graphic = dynamic_cast<Graphic*>(component.get());
    if (graphic && graphic->IsActive() && graphic->takesTouches) return graphic;
  }
  return nullptr;
}

}  // namespace

void Canvases::Add(Canvas& canvas) { AddIfMissing(canvases, canvas); }

void Canvases::Add(Arranger& arranger) {
  if (!std::exchange(arranger.isListed, true)) arrangers.emplace_back(arranger);
  sortedAt = 0;
}

void Canvases::Step() {
  std::erase_if(canvases, [](const Ref<Canvas>& canvas) { return !canvas || !canvas->IsActive(); });
  std::erase_if(arrangers, [](const Ref<Arranger>& arranger) {
    if (arranger) arranger->isListed = arranger->IsActive();
    return !arranger || !arranger->isListed;
  });
  for (const Ref<Canvas>& canvas : canvases) canvas->Fit();
  if (sortedAt != engine->world.Version()) {
    std::ranges::stable_sort(arrangers, std::greater(), Depth);
    sortedAt = engine->world.Version();
  }
  Arrange(arrangers);
  engine->glyphs.Step();
}

Graphic* Canvases::GraphicAt(glm::vec2 screen) const {
  std::vector<Canvas*> shown;
  for (const Ref<Canvas>& canvas : canvases)
    if (canvas && canvas->IsActive()) shown.push_back(canvas.get());
  std::ranges::sort(shown, [](const Canvas* a, const Canvas* b) {
    return a->order != b->order ? a->order > b->order : b->Object().IsBefore(a->Object());
  });
  for (const Canvas* canvas : shown)
    if (Graphic* found = TopmostAt(canvas->Object(), canvas->WorldToScreen() * canvas->Object().ToWorld(), screen))
      return found;
  return nullptr;
}
