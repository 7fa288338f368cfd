#include "modes/ballhop/MoonRoad.h"

#include <cmath>

#include "engine/draw/DrawList.h"
#include "engine/draw/Textures.h"

static constexpr float START = 8, END = 400;  // where the road begins and ends, in world units from the viewer
static constexpr float BEHIND_ALL = 1e6f;

// Returns the transform for drawing flat on the water: x is to the right, y is the distance ahead of the viewer.
static glm::mat4 Ground(const SceneObject& eye) {
  return {{1, 0, 0, 0}, {0, 0, 1, 0}, {0, 1, 0, 0}, {0, 0, eye.WorldPosition().z, 1}};
}

static Color Mix(Color from, Color to, float part) {
  return {from.r + (to.r - from.r) * part, from.g + (to.g - from.g) * part, from.b + (to.b - from.b) * part,
          from.a + (to.a - from.a) * part};
}

// Draws from back to front: the water, the moonlit road, the bright beam in its middle, the wavelets, and the corks along
// its edges.
void MoonRoad::OnDraw(DrawList& list, const glm::mat4&) {
  constexpr float BEAM = 0.45f;  // width of the bright beam, as a part of the road's width
  const Color nearLight = light->Get("_NearLight"), farLight = light->Get("_FarLight");
  list.SetOrder(order, BEHIND_ALL);
  AddStrips(list, END, light->Get("_NearWater"), light->Get("_FarWater"));
  AddStrips(list, halfWidth, nearLight, farLight);
  AddStrips(list, halfWidth * BEAM, nearLight.WithAlpha(nearLight.a / 3), farLight.WithAlpha(farLight.a / 3));
  AddDashes(list);
  AddCorks(list);
}

// Adds a strip of the water's surface that runs from the viewer to the horizon. `half` is half of its width, in world units.
// The colour changes from `near` at the viewer to `far` at the horizon.
void MoonRoad::AddStrips(DrawList& list, float half, Color near, Color far) const {
  std::vector<DrawVertex> vertices;
  std::vector<int> indices;
  for (float distance = START; distance < END; distance *= 1.25f) {
    const float part = 1 - START / distance;
    const uint32_t color = PackColor(Mix(near, far, part * part * part));
    for (const float x : {-half, half}) vertices.push_back({{x, distance}, color, {0, 0}});
    const int last = static_cast<int>(vertices.size()) - 1;
    if (last > 2) indices.insert(indices.end(), {last - 3, last - 2, last - 1, last - 1, last - 2, last});
  }
  list.AddTriangles(Textures::WHITE, Ground(*eye), vertices, indices);
}

// Adds shining wavelets on the road, and faint ones beside it. The size and place of a wavelet come from a hash of its
// number, so it looks the same in every frame.
void MoonRoad::AddDashes(DrawList& list) const {
  constexpr float SPACING = 0.9f, THICKNESS = 0.28f, POINT = 0.25f;
  constexpr int COUNT = 80;
  const float way = eye->WorldPosition().z;
  std::vector<DrawVertex> vertices;
  std::vector<int> indices;
  const auto first = static_cast<int>(std::ceil((way + START) / SPACING));
  for (int i = first; i < first + COUNT; ++i) {
    const auto chance = [i](float seed) { return std::abs(std::sin(static_cast<float>(i % 1000) * seed)); };
    const bool isBeside = i % 3 == 0;
    const float half = 0.4f + 1.2f * chance(78.233f), reach = isBeside ? 3 * halfWidth : halfWidth - half;
    const float x = (chance(12.9898f) * 2 - 1) * reach, y = static_cast<float>(i) * SPACING - way;
    const uint32_t color = PackColor(Color(1, 1, 1, (isBeside ? 0.1f : 0.22f) * std::min(1.0f, 30 / y)));
    const int corner = static_cast<int>(vertices.size());
    const auto add = [&](float dx, float dy) { vertices.push_back({{x + dx, y + dy * THICKNESS}, color, {0, 0}}); };
    add(-half - POINT, 0.5f), add(-half, 0), add(-half, 1), add(half, 0), add(half, 1), add(half + POINT, 0.5f);
    for (const int index : {0, 1, 2, 2, 1, 3, 3, 2, 4, 4, 3, 5}) indices.push_back(corner + index);
  }
  list.AddTriangles(Textures::WHITE, Ground(*eye), vertices, indices);
}

void MoonRoad::AddCorks(DrawList& list) const {
  constexpr float SPACING = 3, UNIT = 0.01f;
  if (!cork) return;
  const auto first = static_cast<int>(std::ceil((eye->WorldPosition().z + START) / SPACING));
  for (int i = first + 30; i >= first; --i)
    for (const float x : {-halfWidth, halfWidth}) {
      glm::mat4 place(1);
      place[3] = {x, 0, static_cast<float>(i) * SPACING, 1};
      list.SetOrder(order, place[3].z);
      list.AddSprite(*cork, place, cork->size * -UNIT / 2.0f, cork->size * UNIT / 2.0f, UNIT, Color::WHITE);
    }
}

void MoonRoad::Describe(Type<MoonRoad>& type) {
  type.Field("eye", &MoonRoad::eye)
      .Field("cork", &MoonRoad::cork)
      .Field("halfWidth", &MoonRoad::halfWidth)
      .Field("light", &MoonRoad::light)
      .Field("order", &MoonRoad::order);
}
REGISTER_TYPE(MoonRoad);
