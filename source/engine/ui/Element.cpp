#include "engine/ui/Element.h"

#include "engine/draw/Camera.h"
#include "engine/scene/FlatTransform.h"
#include "engine/ui/Canvas.h"

glm::mat4 ToScreen(const SceneObject& object) {
  const Canvas* canvas = object.GetAbove<Canvas>();
  return (canvas ? canvas->WorldToScreen() : Camera::MainToScreen()) * object.ToWorld();
}

std::optional<glm::vec2> FromScreen(const SceneObject& object, glm::vec2 screen) {
  return FlatTransform(ToScreen(object)).ApplyInverse(screen);
}

bool IsInside(const SceneObject& element, glm::vec2 own) {
  const glm::vec2 least = element.LowerLeft(), most = least + element.Extent();
  return own.x >= least.x && own.y >= least.y && own.x < most.x && own.y < most.y;
}

glm::vec4 ScreenRect(const SceneObject& element) {
  const FlatTransform flat(ToScreen(element));
  const glm::vec2 least = element.LowerLeft(), most = least + element.Extent();
  const glm::vec2 corners[] = {flat.Apply(least), flat.Apply({most.x, least.y}), flat.Apply(most),
                               flat.Apply({least.x, most.y})};
  glm::vec4 bounds(corners[0], corners[0]);
  for (const glm::vec2 corner : corners)
    bounds = {glm::min(glm::vec2(bounds.x, bounds.y), corner), glm::max(glm::vec2(bounds.z, bounds.w), corner)};
  return bounds;
}

glm::vec4 Overlap(glm::vec4 a, glm::vec4 b) {
  return {glm::max(glm::vec2(a.x, a.y), glm::vec2(b.x, b.y)), glm::min(glm::vec2(a.z, a.w), glm::vec2(b.z, b.w))};
}

void SetExtent(SceneObject& element, glm::vec2 extent) {
  if (!element.rect) element.rect = std::make_unique<ElementRect>();
  element.rect->size += extent - element.Extent();
}
