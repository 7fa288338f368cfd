#include "engine/ui/Graphic.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "engine/draw/DrawList.h"
#include "engine/draw/Textures.h"
#include "engine/ui/Element.h"

Color Graphic::TintedColor() const { return material ? color * tint * material->Get("_Color") : color * tint; }

void Graphic::OnWake() {
  const SceneObject* parent = Object().Parent();
  if (!Object().rect && parent && parent->rect) Object().rect = std::make_unique<ElementRect>();
}

void Graphic::Describe(Type<Graphic>& type) {
  type.Field("color", &Graphic::color).Field("material", &Graphic::material).Field("takesTouches", &Graphic::takesTouches);
}
REGISTER_TYPE(TouchArea);

// --- images ----------------------------------------------------------------------------------------------------------

namespace {

struct Area {
  glm::vec2 least, most;
  glm::vec2 At(glm::vec2 part) const { return least + (most - least) * part; }
};

Area Shaped(Area area, glm::vec2 picture) {
  const glm::vec2 size = area.most - area.least, middle = area.At(glm::vec2(0.5f));
  const glm::vec2 half = picture * std::min(size.x / picture.x, size.y / picture.y) / 2.0f;
  return {middle - half, middle + half};
}

Area SeenPart(Image::Fill fill, float amount) {
  switch (fill) {
    case Image::Fill::FROM_LEFT:
      return {{0, 0}, {amount, 1}};
    case Image::Fill::FROM_RIGHT:
      return {{1 - amount, 0}, {1, 1}};
    case Image::Fill::FROM_BOTTOM:
      return {{0, 0}, {1, amount}};
    case Image::Fill::FROM_TOP:
      return {{0, 1 - amount}, {1, 1}};
    default:
      return {{0, 0}, {1, 1}};
  }
}

glm::vec2 TextureAt(glm::vec4 texture, glm::vec2 part) {
  return {glm::mix(texture.x, texture.z, part.x), glm::mix(texture.w, texture.y, part.y)};
}

// Returns the point where a clock hand crosses the edge of the unit square. `turn` is 0 at 12 o'clock, and 1 after a full
// turn.
glm::vec2 EdgeAt(float turn) {
  const float angle = turn * 2 * std::numbers::pi_v<float>;
  const glm::vec2 way(std::sin(angle), std::cos(angle));
  return 0.5f + way / (2 * std::max(std::abs(way.x), std::abs(way.y)));
}

void AddClockwise(DrawList& list, int page, const glm::mat4& toWorld, Area area, glm::vec4 texture, Color color,
                  float amount) {
  std::array<DrawVertex, 7> fan;
  size_t count = 0;
  const auto add = [&](glm::vec2 part) { fan[count++] = {area.At(part), PackColor(color), TextureAt(texture, part)}; };
  add(glm::vec2(0.5f));
  add(EdgeAt(0));
  for (const float corner : {0.125f, 0.375f, 0.625f, 0.875f})
    if (corner < amount) add(EdgeAt(corner));
  add(EdgeAt(amount));
  static constexpr int TRIANGLES[] = {0, 1, 2, 0, 2, 3, 0, 3, 4, 0, 4, 5, 0, 5, 6};
  list.AddTriangles(page, toWorld, std::span(fan).first(count), std::span(TRIANGLES).first((count - 2) * 3));
}

}  // namespace

void Image::SetNativeSize() {
  if (sprite) SetExtent(Object(), sprite->size);
}

void Image::OnDraw(DrawList& list, const glm::mat4& toWorld) {
  const float part = fill == Fill::ALL ? 1 : std::clamp(amount, 0.0f, 1.0f);
  if (part <= 0) return;
  list.SetOrder(0, toWorld[3].z);
  const glm::vec2 corner = Object().LowerLeft();
  Area area = {corner, corner + Object().Extent()};
  if (sprite && keepsAspect && sprite->size.x > 0 && sprite->size.y > 0) area = Shaped(area, sprite->size);

  const int page = sprite ? sprite->page : Textures::WHITE;
  const glm::vec4 texture = sprite ? sprite->uvRect : glm::vec4(0, 0, 1, 1);
  if (fill == Fill::CLOCKWISE) return AddClockwise(list, page, toWorld, area, texture, TintedColor(), part);
  const Area seen = SeenPart(fill, part);
  const glm::vec2 least = area.At(seen.least), most = area.At(seen.most);
  // If the image is only partly filled, a sprite with a border is fitted into the filled part, so that a progress bar, for
  // example, keeps its round ends. Any other sprite is cut off.
  if (sprite && sprite->border != glm::vec4(0))
    return list.AddSprite(*sprite, toWorld, least, most, list.isOnCanvas ? 1 : 0.01f, TintedColor());
  const glm::vec2 lowerLeft = TextureAt(texture, seen.least), upperRight = TextureAt(texture, seen.most);
  list.AddQuad(page, toWorld, least, most, {lowerLeft.x, upperRight.y, upperRight.x, lowerLeft.y}, TintedColor());
}

void Image::Describe(Type<Image>& type) {
  type.Base<Graphic>()
      .Field("sprite", &Image::sprite)
      .Field("keepsAspect", &Image::keepsAspect)
      .Field("fill", &Image::fill)
      .Field("amount", &Image::amount)
      .Action("SetNativeSize", &Image::SetNativeSize);
}
REGISTER_TYPE(Image);
