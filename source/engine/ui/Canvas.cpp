#include "engine/ui/Canvas.h"

#include <cmath>

#include "engine/Engine.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Screen.h"
#include "engine/ui/Canvases.h"

static constexpr float WORLD_UNITS = 0.01f;  // length of a canvas unit in the world

static glm::vec2 ScreenSize() { return {engine->screen.Width(), engine->screen.Height()}; }

float Canvas::Scale() const {
  const glm::vec2 fits = ScreenSize() / referenceSize;
  return std::pow(fits.x, 1 - match) * std::pow(fits.y, match);
}

Canvas* Canvas::Outer() const { return Object().Parent() ? Object().Parent()->GetAbove<Canvas>() : nullptr; }

void Canvas::Fit() {
  if (Outer()) return;
  SceneObject& sheet = Object();
  if (place == Place::WORLD) {
    sheet.scale = glm::vec3(WORLD_UNITS);
    return;
  }
  const float scale = Scale();
  const glm::vec2 size = ScreenSize() / scale;
  const float around = sheet.Parent() ? sheet.Parent()->WorldScale().x : 1;  // the canvas may be inside a scaled object
  // If the size hasn't changed, leaves the position alone, because the canvas may be shaking.
  if (sheet.rect->size == size && sheet.scale.x == scale / around) return;
  *sheet.rect = {.size = size};
  sheet.scale = glm::vec3(scale / around);
  sheet.SetWorldPosition({ScreenSize() / 2.0f, 0});
}

glm::mat4 Canvas::WorldToScreen() const {
  if (const Canvas* outer = Outer()) return outer->WorldToScreen();
  return place == Place::SCREEN ? glm::mat4(1) : Camera::MainToScreen();
}

// Gives a rectangle to every object on a canvas, even if the scene file sets none.
static void GiveBoxes(SceneObject& tree) {
  if (!tree.rect) tree.rect = std::make_unique<ElementRect>();
  for (const auto& child : tree.Children()) GiveBoxes(*child);
}

void Canvas::OnWake() {
  if (!Object().rect) Object().rect = std::make_unique<ElementRect>(ElementRect{.size = referenceSize});
  GiveBoxes(Object());
  Fit();
}

void Canvas::OnEnable() {
  engine->canvases.Add(*this);
  Fit();
}

void Canvas::Describe(Type<Canvas>& type) {
  type.Field("order", &Canvas::order)
      .Field("place", &Canvas::place)
      .Field("referenceSize", &Canvas::referenceSize)
      .Field("match", &Canvas::match);
}
REGISTER_TYPE(Canvas);
