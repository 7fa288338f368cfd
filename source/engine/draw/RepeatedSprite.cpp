#include "engine/draw/RepeatedSprite.h"

#include <glm/geometric.hpp>

REGISTER_TYPE(RepeatedSprite);

// Each copy keeps the picture's proportions, however the object is scaled.
void RepeatedSprite::OnDraw(DrawList& list, const glm::mat4& toWorld) {
  // UNIT: world units per pixel of the original picture. LEAST: the smallest scale, to avoid a division by 0.
  constexpr float UNIT = 0.01f, LEAST = 1e-3f;
  constexpr int MOST = 200;
  const Sprite* picture = sprite.get();
  const float stretch = glm::length(glm::vec2(toWorld[1])) / std::max(glm::length(glm::vec2(toWorld[0])), LEAST);
  if (!picture || stretch < LEAST) return;
  const glm::vec2 extent = Size(), start = -extent * picture->pivot;
  const float height = extent.x * picture->size.y / picture->size.x / stretch;
  list.SetOrder(order, toWorld[3].z);
  list.SetMask(mask);
  for (int i = 0; i < MOST && (static_cast<float>(i) + 0.5f) * height < extent.y; ++i) {
    const glm::vec2 corner = start + glm::vec2(0, static_cast<float>(i) * height);
    list.AddSprite(*picture, toWorld, corner, corner + glm::vec2(extent.x, height), UNIT, color);
  }
}
