#include "engine/draw/SceneRenderer.h"

#include <typeinfo>

#include "engine/Engine.h"
#include "engine/draw/Camera.h"
#include "engine/draw/DrawList.h"
#include "engine/draw/Drawable.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/draw/Vista.h"
#include "engine/scene/World.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Clip.h"

static const glm::mat4 NOWHERE(1);  // the identity matrix, for root objects, which have no parent

void Drawable::OnDrawEnd(DrawList&) {}

void SceneRenderer::Draw(DrawList& list) {
  if (version != engine->world.Version()) Gather();
  list.Clear();
  SetProjection(-1, list);
  SpriteMask::AddAllMasks(list);
  int projection = -1;
  size_t next = 0;
  for (Place& place : places) {
    place.toWorld = place.object->ToWorld(place.parent < 0 ? NOWHERE : places[static_cast<size_t>(place.parent)].toWorld);
    if (place.projection != projection) SetProjection(projection = place.projection, list);
    for (; next < place.endOfDrawables; ++next) {
      Drawable& drawable = *drawables[next];
      if (!drawable.IsActive()) continue;
      list.SetOrder(0, place.toWorld[3].z);
      list.SetMask(MaskMode::NONE);
      TryCall(drawable, [&] { place.isEnd ? drawable.OnDrawEnd(list) : drawable.OnDraw(list, place.toWorld); });
    }
  }
}

void SceneRenderer::SetProjection(int number, DrawList& list) const {
  const auto [canvas, vista] = number < 0 ? Projection() : projections[static_cast<size_t>(number)];
  list.isOnCanvas = canvas != nullptr;
  list.canvasOrder = canvas ? canvas->order : 0;
  list.canvasDepth = canvas ? canvas->Object().WorldPosition().z : 0;
  list.hasDepth = vista != nullptr;
  if (vista) list.haze = vista->haze;
  list.worldToScreen = canvas ? canvas->WorldToScreen() : vista ? vista->WorldToScreen() : Camera::MainToScreen();
}

void SceneRenderer::Gather() {
  version = engine->world.Version();
  places.clear();
  drawables.clear();
  projections.clear();
  for (const auto& root : engine->world.Roots()) Gather(*root, -1, -1);
}

// Collects the drawables of an object and of everything below it. Returns false if there are none.
bool SceneRenderer::Gather(const SceneObject& object, int parent, int projection) {
  if (!object.IsActive()) return false;
  const size_t self = places.size();
  bool isSeen = false;
  Clip* clip = nullptr;
  for (const auto& owned : object.Components()) {
    Component& component = *owned;
    if (component.Info().steps & Component::DRAW) {
      drawables.push_back(static_cast<Drawable*>(&component));
      isSeen = true;
      if (typeid(component) == typeid(Clip)) clip = static_cast<Clip*>(&component);
    } else if (typeid(component) == typeid(Canvas)) {
      projection = static_cast<int>(projections.size());
      projections.push_back({.canvas = static_cast<const Canvas*>(&component)});
    } else if (typeid(component) == typeid(Vista)) {
      projection = static_cast<int>(projections.size());
      projections.push_back({.vista = static_cast<const Vista*>(&component)});
    }
  }
  places.push_back({&object, parent, projection, drawables.size(), glm::mat4(1)});
  for (const auto& child : object.Children()) isSeen |= Gather(*child, static_cast<int>(self), projection);
  if (!isSeen) places.resize(self);
  if (clip) {
    drawables.push_back(clip);
    places.push_back({&object, parent, projection, drawables.size(), glm::mat4(1), true});
  }
  return isSeen;
}
