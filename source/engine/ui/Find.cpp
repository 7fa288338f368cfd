#include "engine/ui/Find.h"

#include "engine/Engine.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Screen.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/scene/FlatTransform.h"
#include "engine/scene/World.h"
#include "engine/ui/Canvases.h"
#include "engine/ui/Clip.h"
#include "engine/ui/Controls.h"
#include "engine/ui/Element.h"
#include "engine/ui/Text.h"

namespace {

glm::vec4 Bounds(const SceneObject& object) {
  if (object.rect) return ScreenRect(object);
  const glm::mat4 toScreen = ToScreen(object);
  const auto* picture = object.GetBelow<SpriteRenderer>();
  if (!picture) return glm::vec4(toScreen[3].x, toScreen[3].y, toScreen[3].x, toScreen[3].y);
  const auto [least, most] = picture->WorldBounds();
  const FlatTransform flat(Camera::MainToScreen());  // this object has no rect, so it is in the world, not on a canvas
  return {flat.Apply(least), flat.Apply(most)};
}

glm::vec4 SeenPart(const SceneObject& object) {
  glm::vec4 seen = Overlap(Bounds(object), {0, 0, engine->screen.Width(), engine->screen.Height()});
  for (const SceneObject* above = object.Parent(); above; above = above->Parent())
    if (above->Get<Clip>()) seen = Overlap(seen, ScreenRect(*above));
  return seen;
}

// Whether any part of an object is on the screen. If an object in the world has no picture, only its position counts.
bool IsSeen(const SceneObject& object) {
  const glm::vec4 seen = SeenPart(object);
  return object.rect ? seen.x < seen.z && seen.y < seen.w : seen.x <= seen.z && seen.y <= seen.w;
}

bool EndsWith(const SceneObject& object, std::string_view path) {
  if (!path.ends_with(object.name)) return false;  // quickly rules out most objects
  const std::string whole = "/" + object.Path();
  return whole.ends_with("/" + std::string(path));
}

// Returns the button or other control that a text belongs to, except for a scroll view. Returns the text itself if there is
// none.
SceneObject& ControlOf(SceneObject& text) {
  auto* control = text.GetAbove<Touchable>();
  return control && !dynamic_cast<ScrollView*>(control) ? control->Object() : text;
}

bool IsReachable(const SceneObject& object) {
  const Graphic* graphic = engine->canvases.GraphicAt(VisibleMiddle(object));
  for (const SceneObject* touched = graphic ? &graphic->Object() : nullptr; touched; touched = touched->Parent())
    if (touched == &object) return true;
  return false;
}

void Collect(SceneObject& object, const std::string& wanted, std::vector<SceneObject*>& found) {
  if (!object.IsActive()) return;
  const Text* text = object.Get<Text>();
  if (EndsWith(object, wanted) && IsSeen(object))
    found.push_back(&object);
  else if (text && text->IsActive() && text->Plain() == wanted && IsSeen(object))
    found.push_back(&ControlOf(object));
  for (const auto& child : object.Children()) Collect(*child, wanted, found);
}

}  // namespace

SceneObject* FindVisible(const std::string& nameTextOrPath) {
  std::vector<SceneObject*> found;
  for (const auto& root : engine->world.Roots()) Collect(*root, nameTextOrPath, found);
  for (SceneObject* object : found)
    if (IsReachable(*object)) return object;
  return found.empty() ? nullptr : found.front();
}

glm::vec2 VisibleMiddle(const SceneObject& object) {
  const glm::vec4 seen = SeenPart(object);
  return glm::vec2(seen.x + seen.z, seen.y + seen.w) / 2.0f;
}

bool IsReachable(const Touchable& control) {
  if (!control.interactable) return false;
  const Graphic* graphic = engine->canvases.GraphicAt(VisibleMiddle(control.Object()));
  return graphic && graphic->Object().GetAbove<Touchable>() == &control;
}

bool IsAnyControlReachable() {
  return std::ranges::any_of(engine->world.FindAll<Touchable>(),
                             [](const Touchable* control) { return IsReachable(*control); });
}

std::vector<const Touchable*> ReachableControls() {
  std::vector<const Touchable*> reached;
  for (const Touchable* control : engine->world.FindAll<Touchable>())
    if (IsReachable(*control)) reached.push_back(control);
  return reached;
}
