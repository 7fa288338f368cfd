#include "core/CommonExtensions.h"

#include "TestGame.h"
#include "core/DisplayUtils.h"

using namespace CommonExtensions;

namespace {

TEST(CommonExtensionsTest, ComparesNumbersAndShowsTheSymbol) {
  EXPECT_FALSE(Compare(CompareMode::MORE_THAN, 10, 10));
  EXPECT_TRUE(Compare(CompareMode::EQUALS, 10, 10) && Compare(CompareMode::LESS_THAN, 9.5f, 10.0f));
  EXPECT_TRUE(Compare(static_cast<CompareMode>(7), 10, 10));
  EXPECT_EQ(CompareSymbol(CompareMode::MORE_THAN, "#FF0000"), "<color=#FF0000>></color>");
  EXPECT_EQ(CompareSymbol(CompareMode::LESS_THAN), "<");
}

TEST(CommonExtensionsTest, OrdinalsHaveEnglishEndings) {
  const std::pair<int, const char*> CASES[] = {{0, "0th"},     {1, "1st"},     {2, "2nd"},   {3, "3rd"},   {4, "4th"},
                                               {11, "11th"},   {12, "12th"},   {13, "13th"}, {21, "21st"}, {22, "22nd"},
                                               {101, "101st"}, {111, "111th"}, {-1, "-1th"}};
  for (const auto& [number, text] : CASES) EXPECT_EQ(ToOrdinal(number), text);
}

TEST(CommonExtensionsTest, FormattedDatesCanBeReadAgain) {
  const Date date{2027, 3, 5, 9, 7, 0};
  EXPECT_EQ(FormatDate(date), "03/05/2027 09:07");
  EXPECT_EQ(ReadDate(FormatDate(date)), date);
  for (const char* wrong : {"", "25/12/2026 10:00", "02/30/2026 10:00", "12/25/2026", "12/25/2026 10:00!"})
    EXPECT_FALSE(ReadDate(wrong)) << wrong;
}

class ObjectsTest : public TestGame {};

TEST_F(ObjectsTest, DestroyAllChildrenKeepsThemUntilTheFrameEnds) {
  SceneObject& list = Build(R"({"children": [{}, {"children": [{}]}, {"active": false}]})");
  DestroyAllChildren(list);
  EXPECT_EQ(list.Children().size(), 3u);
  Frames(1);
  EXPECT_TRUE(list.Children().empty());
}

TEST_F(ObjectsTest, FitHeightToSpriteKeepsTheProportions) {
  Image& image = Build(R"({"size": [200, 50], "Image": {}})").Need<Image>();
  const std::pair<glm::vec2, float> CASES[] = {{{4, 2}, 100}, {{2, 4}, 400}, {{0, 4}, 400}, {{0, 0}, 400}};
  for (const auto& [size, height] : CASES) {
    Sprite picture;
    picture.size = size;
    image.sprite = picture;
    DisplayUtils::FitHeightToSprite(image);
    EXPECT_EQ(image.Object().rect->size, glm::vec2(200, height));
  }
}

TEST_F(ObjectsTest, MovingOneEdgeKeepsTheOthers) {
  SceneObject& parent = Build(R"({"size": [100, 100], "children": [{"anchor": "stretch", "size": [0, 0]}]})");
  SceneObject& element = *parent.Children().front();
  LayoutOffsetExtensions::SetLeft(element, 10);
  LayoutOffsetExtensions::SetRight(element, 20);
  LayoutOffsetExtensions::SetTop(element, 30);
  EXPECT_EQ(element.Extent(), glm::vec2(70, 70));
  EXPECT_EQ(element.LocalPosition(), glm::vec3(-5, -15, 0));
}

}  // namespace
