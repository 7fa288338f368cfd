#include "engine/ui/Layout.h"

#include "TestGame.h"
#include "engine/draw/Screen.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Element.h"
#include "engine/ui/Text.h"

namespace {

class LayoutTest : public TestGame {
 protected:
  LayoutTest() { RestartInWindow(640, 1138); }

  // Returns the positions of an element's left, bottom, right and top edges, in pixels from the middle of the screen. In
  // this test's window, a pixel is as large as a canvas unit.
  std::string PlaceOf(const SceneObject& element) {
    const glm::vec4 place = ScreenRect(element) - glm::vec4(320, 569, 320, 569);
    return fmt::format("{:.0f} {:.0f} {:.0f} {:.0f}", place.x, place.y, place.z, place.w);
  }
};

TEST_F(LayoutTest, CanvasFitsTheWidthOrHeightOfTheScreen) {
  struct {
    int width, height;
    float match;
    glm::vec2 size;
  } cases[] = {{540, 960, 0, {640, 1137.78f}}, {540, 1200, 0, {640, 1422.22f}},   {540, 1200, 1, {512, 1137.78f}},
               {960, 960, 0, {640, 853.33f}},  {540, 1200, 0.5f, {572.4f, 1272}}, {1080, 1920, 1, {640, 1137.78f}}};
  SceneObject& object = Build(R"({"Canvas": {}, "children": [{"name": "corner", "anchor": "top-right"}]})");
  for (const auto& [width, height, match, size] : cases) {
    object.Get<Canvas>()->match = match;
    game->screen.Resize(width, height);
    Frames(1);
    EXPECT_NEAR(object.Extent().x, size.x, 0.1) << width << " × " << height;
    EXPECT_NEAR(object.Extent().y, size.y, 0.1) << width << " × " << height;
    const glm::vec4 corner = ScreenRect(*object.Child("corner"));
    EXPECT_NEAR(corner.z, game->screen.Width(), 0.01);
    EXPECT_NEAR(corner.w, height, 0.01);
  }
}

TEST_F(LayoutTest, NestedStacksFitTheirContent) {
  SceneObject& canvas = Build(R"({"Canvas": {}, "children": [{"name": "map", "pivot": [0.5, 0],
      "Stack": {"isVertical": true, "fitsWidth": true, "fitsHeight": true, "spacing": 10, "padding": [5, 6, 7, 8], "align": [0, 0.5]},
      "children": [
        {"name": "row", "Stack": {"fitsWidth": true, "fitsHeight": true, "spacing": 10}, "children": [
          {"name": "a", "size": [30, 30]},
          {"name": "hidden", "active": false, "size": [500, 500]},
          {"name": "b", "size": [50, 60], "anchor": "top-left"},
          {"name": "mark", "size": [900, 900], "LayoutElement": {"isIgnored": true}}]},
        {"name": "node", "size": [20, 20], "LayoutElement": {"preferred": [-1, 40]}}]}]})");
  Frames(1);
  const SceneObject& map = *canvas.Child("map");
  EXPECT_EQ(PlaceOf(map), "-51 0 51 124");
  EXPECT_EQ(PlaceOf(*map.Child("row")), "-46 56 44 116");
  EXPECT_EQ(PlaceOf(*map.Child("row/a")), "-46 71 -16 101");
  EXPECT_EQ(PlaceOf(*map.Child("row/b")), "-6 56 44 116");
  EXPECT_EQ(PlaceOf(*map.Child("node")), "-46 6 -26 46");

  map.Child("row/hidden")->Show();
  UpdateLayout(canvas);  // for code that can't wait for the next frame
  EXPECT_EQ(map.Extent(), glm::vec2(30 + 10 + 500 + 10 + 50 + 12, 500 + 10 + 40 + 14));
  map.Child("row/hidden")->Destroy();  // must leave no gap in the row when the next frame is drawn
  Frames(1);
  EXPECT_EQ(PlaceOf(map), "-51 0 51 124");
}

TEST_F(LayoutTest, WrappedTextMovesTheElementsBelowIt) {
  SceneObject& canvas = Build(R"({"Canvas": {}, "children": [{"name": "list", "size": [300, 0], "pivot": [0.5, 1],
      "Stack": {"isVertical": true, "stretches": true, "fitsHeight": true}, "children": [
        {"name": "words", "Text": {"text": "short", "size": 20, "lineHeight": 1}, "FitContent": {"width": false}},
        {"name": "next", "size": [0, 50]}]}]})");
  Frames(1);
  const SceneObject& list = *canvas.Child("list");
  EXPECT_EQ(PlaceOf(*list.Child("next")), "-150 -70 150 -20");
  list.Child("words")->Get<Text>()->text = "far too long for a line of this width, and then for another one";
  Frames(1);
  EXPECT_EQ(PlaceOf(*list.Child("next")), "-150 -110 150 -60");
  EXPECT_EQ(PlaceOf(list), "-150 -110 150 0");
}

TEST_F(LayoutTest, GridFillsRowsFromTheTop) {
  SceneObject& canvas = Build(R"({"Canvas": {}, "children": [{"name": "grid", "size": [240, 300],
      "Grid": {"cell": [100, 50], "spacing": [10, 20], "align": [0, 1]}, "children": [
        {"name": "a"}, {"name": "b"}, {"name": "c", "LayoutElement": {"preferred": [5, 5]}}]}]})");
  Frames(1);
  const SceneObject& grid = *canvas.Child("grid");
  EXPECT_EQ(PlaceOf(*grid.Child("a")), "-120 100 -20 150");
  EXPECT_EQ(PlaceOf(*grid.Child("b")), "-10 100 90 150");
  EXPECT_EQ(PlaceOf(*grid.Child("c")), "-120 30 -20 80");
  grid.Get<Grid>()->columns = 1;
  grid.Get<Grid>()->fitsHeight = true;
  Frames(1);
  EXPECT_EQ(grid.Extent(), glm::vec2(240, 3 * 50 + 2 * 20));
}

}  // namespace
