#include "ui/CanvasHelper.h"

#include "engine/Engine.h"
#include "engine/draw/Screen.h"

CanvasHelper::ScreenState CanvasHelper::ReadScreen() { return {engine->screen.WindowSize(), engine->screen.SafeArea()}; }

void CanvasHelper::OnWake() {
  if (known.window == glm::vec2(0)) known = ReadScreen();
  liveInstances.push_back(this);
  if (SceneObject* usual = Object().Child("SafeArea"); usual && safeAreas.empty()) safeAreas.emplace_back(*usual);
}

void CanvasHelper::OnDestroy() { std::erase(liveInstances, this); }

void CanvasHelper::OnUpdate() {
  if (liveInstances.front() != this) return;
  const ScreenState now = ReadScreen();
  const ScreenState before = std::exchange(known, now);
  const auto isWide = [](glm::vec2 size) { return size.x > size.y; };
  const bool hasChanged = engine->isMobile ? isWide(now.window) != isWide(before.window) : now.window != before.window;
  if (hasChanged) {
    isLandscape = isWide(now.window);
    (engine->isMobile ? onOrientationChange : onResolutionChange).Raise();
  }
  if (now.safeArea != before.safeArea)
    for (CanvasHelper* helper : std::vector(liveInstances)) helper->FitSafeAreaPanel();
}

// Moves the elements of `safeAreas` into the safe area of the screen. A stretched element takes the area's width or height.
// An element with a fixed height keeps that height, and moves to the area's top or bottom edge, depending on its pivot.
void CanvasHelper::FitSafeAreaPanel() {
  const glm::vec2 screen(engine->screen.Width(), engine->screen.Height());
  const glm::vec4 free = engine->screen.SafeArea();
  const glm::vec2 corner(free), size(free.z, free.w);
  const glm::vec2 least = corner / screen, most = (corner + size) / screen;
  for (const Ref<SceneObject>& area : safeAreas) {
    if (!area || !area->rect) continue;
    ElementRect& rect = *area->rect;
    const bool isWide = rect.anchorMin.x < rect.anchorMax.x, isTall = rect.anchorMin.y < rect.anchorMax.y;
    const float edge = least.y + (most.y - least.y) * rect.pivot.y;
    rect.anchorMin = {isWide ? least.x : rect.anchorMin.x, isTall ? least.y : edge};
    rect.anchorMax = {isWide ? most.x : rect.anchorMax.x, isTall ? most.y : edge};
  }
}

glm::vec2 CanvasHelper::GetCanvasSize() { return liveInstances.at(0)->Object().rect->size; }

glm::vec2 CanvasHelper::GetSafeAreaSize() {
  for (const CanvasHelper* helper : liveInstances)
    for (const Ref<SceneObject>& area : helper->safeAreas)
      if (area && area->rect) return area->rect->size;
  return GetCanvasSize();
}

REGISTER_TYPE(CanvasHelper);
