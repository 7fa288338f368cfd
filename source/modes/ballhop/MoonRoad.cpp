#include "modes/ballhop/MoonRoad.h"

#include <cmath>

#include "engine/draw/DrawList.h"
#include "engine/draw/Textures.h"

static constexpr float START = 8, END = 400;  // from the eye
static constexpr float BEHIND_ALL = 1e6f;

// Its own x and y lie on the water, y being the way ahead of the eye.
static glm::mat4 Ground(const SceneObject& eye) {
  return {{1, 0, 0, 0}, {0, 0, 1, 0}, {0, 1, 0, 0}, {0, 0, eye.WorldPosition().z, 1}};
}

static Color Mix(Color from, Color to, float part) {
  return {from.r + (to.r - from.r) * part, from.g + (to.g - from.g) * part, from.b + (to.b - from.b) * part,
          from.a + (to.a - from.a) * part};
}

void MoonRoad::OnDraw(DrawList& list, const glm::mat4&) {
  list.SetOrder(order, BEHIND_ALL);
  AddStrips(list, END, light->Get("_NearWater"), light->Get("_FarWater"));
  AddStrips(list, halfWidth, light->Get("_NearLight"), light->Get("_FarLight"));
  AddDashes(list);
  AddCorks(list);
}

// Colours go by the height on the screen.
void MoonRoad::AddStrips(DrawList& list, float half, Color near, Color far) const {
  std::vector<DrawVertex> vertices;
  std::vector<int> indices;
  for (float distance = START; distance < END; distance *= 1.25f) {
    const float part = 1 - START / distance;
    const uint32_t color = PackColor(Mix(near, far, part * part));
    for (const float x : {-half, half}) vertices.push_back({{x, distance}, color, {0, 0}});
    const int last = static_cast<int>(vertices.size()) - 1;
    if (last > 2) indices.insert(indices.end(), {last - 3, last - 2, last - 1, last - 1, last - 2, last});
  }
  list.AddTriangles(Textures::WHITE, Ground(*eye), vertices, indices);
}

void MoonRoad::AddDashes(DrawList& list) const {
  constexpr float SPACING = 1.1f, THICKNESS = 0.12f;
  const float way = eye->WorldPosition().z;
  std::vector<DrawVertex> vertices;
  std::vector<int> indices;
  const auto first = static_cast<int>(std::ceil((way + START) / SPACING));
  for (int i = first; i < first + 70; ++i) {
    const float chance = std::abs(std::sin(static_cast<float>(i) * 12.9898f)),
                other = std::abs(std::cos(static_cast<float>(i) * 78.233f));
    const float width = 0.4f + 1.4f * other, x = (chance * 2 - 1) * (halfWidth - width);
    const float y = static_cast<float>(i) * SPACING - way;
    const uint32_t color = PackColor(Color(1, 1, 1, 0.25f * std::min(1.0f, 30 / y)));
    const int corner = static_cast<int>(vertices.size());
    vertices.insert(vertices.end(), {{{x - width, y}, color, {0, 0}},
                                     {{x + width, y}, color, {0, 0}},
                                     {{x - width, y + THICKNESS}, color, {0, 0}},
                                     {{x + width, y + THICKNESS}, color, {0, 0}}});
    for (const int index : {0, 1, 2, 2, 1, 3}) indices.push_back(corner + index);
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
