#include "ui/CanvasHelper.h"

#include "engine/Engine.h"
#include "engine/draw/Screen.h"

CanvasHelper::ScreenState CanvasHelper::ReadScreen() {
  return {{engine->screen.Width(), engine->screen.Height()}, engine->screen.SafeArea()};
}

void CanvasHelper::OnWake() {
  if (known.size == glm::vec2(0)) known = ReadScreen();
  liveInstances.push_back(this);
  safeArea = Object().Child("SafeArea");
}

void CanvasHelper::OnDestroy() { std::erase(liveInstances, this); }

void CanvasHelper::OnUpdate() {
  if (liveInstances.front() != this) return;
  const ScreenState now = ReadScreen();
  const ScreenState before = std::exchange(known, now);
  const auto isWide = [](glm::vec2 size) { return size.x > size.y; };
  const bool hasChanged = engine->isMobile ? isWide(now.size) != isWide(before.size) : now.size != before.size;
  if (hasChanged) {
    isLandscape = isWide(now.size);
    (engine->isMobile ? onOrientationChange : onResolutionChange).Raise();
  }
  if (now.safeArea != before.safeArea)
    for (CanvasHelper* helper : std::vector(liveInstances)) helper->FitSafeAreaPanel();
}

void CanvasHelper::FitSafeAreaPanel() {
  if (!safeArea || !safeArea->box) return;
  const ScreenState screen = ReadScreen();
  const glm::vec2 corner(screen.safeArea), size(screen.safeArea.z, screen.safeArea.w);
  safeArea->box->anchorMin = corner / screen.size;
  safeArea->box->anchorMax = (corner + size) / screen.size;
}

glm::vec2 CanvasHelper::GetCanvasSize() { return liveInstances.at(0)->Object().box->size; }

glm::vec2 CanvasHelper::GetSafeAreaSize() {
  for (const CanvasHelper* helper : liveInstances)
    if (helper->safeArea && helper->safeArea->box) return helper->safeArea->box->size;
  return GetCanvasSize();
}

REGISTER_TYPE(CanvasHelper);
