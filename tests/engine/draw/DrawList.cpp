#include "engine/draw/DrawList.h"

#include <gmock/gmock.h>

#include <glm/gtc/matrix_transform.hpp>

#include "engine/draw/Sprite.h"
#include "engine/draw/Textures.h"

using testing::ElementsAre;
using testing::FloatNear;

namespace {

const glm::mat4 HERE(1);
constexpr glm::vec4 WHOLE(0, 0, 1, 1);

void AddSquare(DrawList& list, glm::vec2 from, glm::vec2 to, int page = 0) {
  list.AddQuad(page, HERE, from, to, WHOLE, Color::WHITE);
}

// Returns the total area of all shapes in the list. Where shapes overlap, each of them counts.
float Area(const DrawList& list) {
  float area = 0;
  for (size_t i = 0; i < list.indices.size(); i += 3) {
    const auto corner = [&](size_t number) {
      return list.vertices.at(static_cast<size_t>(list.indices[i + number])).position;
    };
    const glm::vec2 a = corner(1) - corner(0), b = corner(2) - corner(0);
    area += std::abs(a.x * b.y - a.y * b.x) / 2;
  }
  return area;
}

DrawList::Outline Square(glm::vec2 from, glm::vec2 to) { return {from, {to.x, from.y}, to, {from.x, to.y}}; }

std::vector<int> PagesOf(const std::vector<DrawList::Batch>& batches) {
  std::vector<int> pages;
  for (const DrawList::Batch& batch : batches) pages.push_back(batch.page);
  return pages;
}

TEST(DrawListTest, SortsByOrderThenDepthThenInsertion) {
  struct Case {
    int order;
    float depth;
    int page;
  };
  DrawList list;
  for (const Case& shape : {Case{5, 0, 1}, {0, 0, 2}, {0, 3, 3}, {0, 0, 4}, {0, -1, 5}, {-2, -9, 6}}) {
    list.SetOrder(shape.order, shape.depth);
    AddSquare(list, {0, 0}, {1, 1}, shape.page);
  }
  EXPECT_THAT(PagesOf(list.BuildBatches(10)), ElementsAre(6, 3, 2, 4, 5, 1));

  list.Clear();  // the next frame has as many shapes, in reverse order
  for (const int order : {6, 5, 4, 3, 2, 1}) {
    list.SetOrder(order, 0);
    AddSquare(list, {0, 0}, {1, 1}, order);
  }
  EXPECT_THAT(PagesOf(list.BuildBatches(10)), ElementsAre(1, 2, 3, 4, 5, 6));
}

TEST(DrawListTest, CanvasIsSortedAsAWholeAmongSprites) {
  DrawList list;
  list.SetOrder(99, 0);
  AddSquare(list, {0, 0}, {1, 1}, 1);
  list.isOnCanvas = true;
  list.canvasOrder = 100;
  // Two shapes of one canvas. The one with the lower order is drawn first, although it is added last.
  for (const int page : {3, 2}) {
    list.SetOrder(-130 + page, 0);
    AddSquare(list, {0, 0}, {1, 1}, page);
  }
  list.isOnCanvas = false;
  list.SetOrder(200, 0);
  AddSquare(list, {0, 0}, {1, 1}, 4);
  EXPECT_THAT(PagesOf(list.BuildBatches(10)), ElementsAre(1, 2, 3, 4));
}

TEST(DrawListTest, ConsecutiveShapesWithOneTextureAreBatched) {
  DrawList list;
  for (const int order : {2, 0, 1}) {
    list.SetOrder(order, 0);
    AddSquare(list, glm::vec2(order), glm::vec2(order + 1), order == 2 ? 8 : 7);
  }
  const auto& batches = list.BuildBatches(10);
  ASSERT_THAT(PagesOf(batches), ElementsAre(7, 8));
  EXPECT_EQ(batches[0].vertices.size(), 8u);
  EXPECT_EQ(batches[0].indices.size(), 12u);
  EXPECT_EQ(batches[0].vertices[static_cast<size_t>(batches[0].indices[6])].position, glm::vec2(1, 9));
  EXPECT_EQ(batches[1].vertices[static_cast<size_t>(batches[1].indices[0])].position, glm::vec2(2, 8));
}

TEST(DrawListTest, ShapesBehindAnOpaqueFullScreenRectangleAreSkipped) {
  const Color red = {1, 0, 0, 1};
  struct Case {
    const char* what;
    std::function<void(DrawList&)> add;
    bool covers;
  };
  const Case cases[] = {
      {"plain", [&](DrawList& list) { list.AddQuad(Textures::WHITE, HERE, {-1, 0}, {10, 21}, WHOLE, red); }, true},
      {"translucent",
       [&](DrawList& list) { list.AddQuad(Textures::WHITE, HERE, {0, 0}, {10, 20}, WHOLE, red.WithAlpha(0.9f)); }, false},
      {"too small", [&](DrawList& list) { list.AddQuad(Textures::WHITE, HERE, {0, 0}, {10, 19}, WHOLE, red); }, false},
      {"a picture", [&](DrawList& list) { list.AddQuad(7, HERE, {0, 0}, {10, 20}, WHOLE, red); }, false},
      {"turned",
       [&](DrawList& list) {
         const glm::mat4 turned = glm::rotate(HERE, 0.7f, {0, 0, 1});
         list.AddQuad(Textures::WHITE, turned, {0, -10}, {20, 20}, WHOLE, red);
       },
       false},
      {"cut",
       [&](DrawList& list) {
         list.PushClip({0, 0, 5, 5});
         list.AddQuad(Textures::WHITE, HERE, {0, 0}, {10, 20}, WHOLE, red);
         list.PopClip();
       },
       false},
  };
  for (const Case& sheet : cases) {
    SCOPED_TRACE(sheet.what);
    DrawList list;
    list.screen = {10, 20};
    list.SetOrder(5, 0);
    AddSquare(list, {0, 0}, {1, 1}, 3);  // drawn in front, although it is added first
    list.SetOrder(1, 0);
    AddSquare(list, {0, 0}, {1, 1}, 4);
    AddSquare(list, {0, 0}, {1, 1}, Textures::WHITE);
    sheet.add(list);
    const std::vector<int> pages = PagesOf(list.BuildBatches(20));
    EXPECT_EQ(std::ranges::count(pages, 4), sheet.covers ? 0 : 1);
    EXPECT_EQ(pages.back(), 3);
    EXPECT_EQ(std::ranges::count(list.CoveredPages(), 4), sheet.covers ? 1 : 0);
  }
}

TEST(DrawListTest, NestedClipsOnlyShrinkTheArea) {
  DrawList list;
  list.PushClip({0, 0, 10, 10});
  list.PushClip({5, -100, 100, 8});
  AddSquare(list, {-50, -50}, {50, 50});
  EXPECT_FLOAT_EQ(Area(list), 5 * 8);
  list.PushClip({20, 20, 30, 30});
  AddSquare(list, {-50, -50}, {50, 50});
  EXPECT_FLOAT_EQ(Area(list), 5 * 8);
  list.PopClip();
  list.PopClip();
  AddSquare(list, {9, 0}, {11, 10});
  EXPECT_FLOAT_EQ(Area(list), 5 * 8 + 10);
  list.PopClip();
  AddSquare(list, {100, 0}, {110, 10});
  EXPECT_FLOAT_EQ(Area(list), 5 * 8 + 10 + 100);
}

TEST(DrawListTest, ClippedShapesKeepTheirTextureMapping) {
  DrawList list;
  list.PushClip({2, 0, 100, 100});
  list.AddQuad(0, HERE, {0, 0}, {8, 4}, {0.5f, 0, 1, 1}, Color::WHITE);
  for (const DrawVertex& vertex : list.vertices) {
    EXPECT_GE(vertex.position.x, 2);
    EXPECT_NEAR(vertex.texture.x, 0.5f + vertex.position.x / 16, 1e-5);
    EXPECT_NEAR(vertex.texture.y, 1 - vertex.position.y / 4, 1e-5);
  }
}

TEST(DrawListTest, MasksClipSpritesToTheirInsideOrOutside) {
  const DrawList::Outline diamond = {glm::vec2(5, 0), {10, 5}, {5, 10}, {0, 5}};  // covers half the area of the square
  DrawList::Outline mirrored = diamond;
  std::ranges::reverse(mirrored);
  struct Case {
    std::string name;
    std::vector<DrawList::Outline> masks;
    float inside;
  };
  const Case cases[] = {
      {"none", {}, 0},
      {"turned", {diamond}, 50},
      {"mirrored", {mirrored}, 50},
      {"covering", {Square({-5, -5}, {15, 15})}, 100},
      {"elsewhere", {Square({50, 50}, {60, 60})}, 0},
      {"without an area", {Square({5, 5}, {5, 5}), Square({2, 0}, {2, 10})}, 0},
      {"two that overlap", {Square({0, 0}, {6, 10}), Square({4, 0}, {8, 5})}, 60 + 10},
  };
  for (const Case& each : cases) {
    for (const MaskMode mode : {MaskMode::INSIDE, MaskMode::OUTSIDE, MaskMode::NONE}) {
      DrawList list;
      for (const auto& mask : each.masks) list.AddMask(mask);
      list.SetMask(mode);
      AddSquare(list, {0, 0}, {10, 10});
      const float expected = mode == MaskMode::NONE ? 100 : mode == MaskMode::INSIDE ? each.inside : 100 - each.inside;
      EXPECT_NEAR(Area(list), expected, 1e-3) << each.name << ", " << EnumToName(mode);
    }
  }
}

TEST(DrawListTest, PictureBordersShrinkOnlyIfTheyDontFit) {
  Sprite panel;
  panel.size = {100, 50};
  panel.border = {20, 10, 30, 10};
  const auto columns = [&](float width) {
    DrawList list;
    list.AddSprite(panel, HERE, {0, 0}, {width, 60}, 0.5f, Color::WHITE);
    std::vector<float> found;
    for (size_t i = 0; i < 4; ++i) found.push_back(list.vertices[i].position.x);
    EXPECT_FLOAT_EQ(list.vertices[4].position.y, found[1] / 2) << "round corners stay round";
    EXPECT_NEAR(list.vertices[1].texture.x, 0.2f, 1e-6);
    EXPECT_NEAR(list.vertices[2].texture.x, 0.7f, 1e-6);
    EXPECT_NEAR(Area(list), width * 60, 1e-2);
    return found;
  };
  EXPECT_THAT(columns(200), ElementsAre(0, 10, 185, 200));
  EXPECT_THAT(columns(10), ElementsAre(0, FloatNear(4, 1e-5f), FloatNear(4, 1e-5f), 10));
}

TEST(DrawListTest, OldPictureStaysUntilTheNewOneIsLoaded) {
  Textures textures;
  Sprite idle, sad;
  idle.page = textures.Create(1, 1);
  sad.page = textures.AddFile("sad.png");  // not loaded yet
  DrawList list;
  Ref<Sprite> before;
  EXPECT_EQ(&list.ChooseLoaded(sad, before), &sad);  // there is no earlier pose to show
  before = nullptr;
  list.textures = &textures;
  EXPECT_EQ(&list.ChooseLoaded(idle, before), &idle);
  EXPECT_EQ(&list.ChooseLoaded(sad, before), &idle);
  list.BuildBatches(10);
  EXPECT_THAT(list.CoveredPages(), ElementsAre(sad.page));  // lists the new pose's picture, so that the game loads it
}

}  // namespace
