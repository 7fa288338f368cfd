#include "engine/draw/SpriteRenderer.h"

#include <cmath>

REGISTER_TYPE(SpriteRenderer);
REGISTER_TYPE(SpriteMask);

static constexpr float UNIT = 0.01f;  // world units per pixel of the original picture

glm::vec2 SpriteRenderer::Size() const {
  if (size != glm::vec2(0)) return size;
  const Sprite* picture = sprite.get();
  return picture ? picture->size * UNIT : glm::vec2(0);
}

SpriteRenderer::Bounds SpriteRenderer::WorldBounds() const {
  const glm::mat4 toWorld = Object().ToWorld();
  const glm::vec2 extent = Size(), pivot = sprite ? sprite->pivot : glm::vec2(0.5f);
  const glm::vec2 right = glm::vec2(toWorld[0]) * extent.x, up = glm::vec2(toWorld[1]) * extent.y;
  const glm::vec2 middle = glm::vec2(toWorld[3]) + right * (0.5f - pivot.x) + up * (0.5f - pivot.y);
  const glm::vec2 reach = (glm::abs(right) + glm::abs(up)) / 2.0f;
  return {middle - reach, middle + reach};
}

void SpriteRenderer::OnDraw(DrawList& list, const glm::mat4& toWorld) {
  if (!sprite) return;
  const Sprite& picture = list.ChooseLoaded(*sprite, seen);
  const Material* shared = material.get();
  const glm::vec2 extent = size != glm::vec2(0) ? size : picture.size * UNIT, lowerLeft = -extent * picture.pivot;
  list.SetOrder(order, toWorld[3].z);
  list.SetMask(mask);
  list.AddSprite(picture, toWorld, lowerLeft, lowerLeft + extent, UNIT, shared ? color * shared->Get("_Color") : color);
}

void SpriteRenderer::Describe(Type<SpriteRenderer>& type) {
  type.Field("sprite", &SpriteRenderer::sprite)
      .Field("color", &SpriteRenderer::color)
      .Field("order", &SpriteRenderer::order)
      .Field("size", &SpriteRenderer::size)
      .Field("mask", &SpriteRenderer::mask)
      .Field("material", &SpriteRenderer::material);
}

// --- masks -----------------------------------------------------------------------------------------------------------

static std::vector<const SpriteMask*>& ActiveMasks() {
  static std::vector<const SpriteMask*> masks;
  return masks;
}

void SpriteMask::OnEnable() { ActiveMasks().push_back(this); }
void SpriteMask::OnDisable() { std::erase(ActiveMasks(), this); }

void SpriteMask::AddAllMasks(DrawList& list) {
  for (const SpriteMask* mask : ActiveMasks()) {
    const glm::mat4 toScreen = list.worldToScreen * mask->Object().ToWorld();
    const glm::vec2 half = mask->size / 2.0f;
    const auto corner = [&](float x, float y) { return glm::vec2(toScreen * glm::vec4(x, y, 0, 1)); };
    list.AddMask({corner(-half.x, -half.y), corner(half.x, -half.y), corner(half.x, half.y), corner(-half.x, half.y)});
  }
}

void SpriteMask::Describe(Type<SpriteMask>& type) { type.Field("size", &SpriteMask::size); }
