#include "ui/CanvasHelper.h"

#include "TestGame.h"
#include "engine/draw/Screen.h"
#include "engine/ui/Canvas.h"

namespace {

using CanvasHelperTest = TestGame;

TEST_F(CanvasHelperTest, SafeAreaAvoidsNotches) {
  game->screen.Resize(1080, 2400);
  Frames(1);
  const SceneObject& screen = Build(R"({"name": "Screen", "Canvas": {}, "CanvasHelper": {},
    "children": [{"name": "SafeArea", "anchor": "stretch", "size": [0, 0]}]})");
  const SceneObject& list =
      Build(R"({"name": "List", "Canvas": {}, "CanvasHelper": {"safeAreas": ["Page", "Slip"]}, "children": [
    {"name": "Page", "anchor": [0.5, 0, 0.5, 1], "size": [640, 0]}, {"name": "Slip", "anchor": "bottom-left", "size": [430, 104]}]})");
  const ElementRect& safe = *screen.Child("SafeArea")->rect;
  Frames(1);
  EXPECT_EQ(safe.anchorMax, glm::vec2(1));
  game->screen.notches = {0, 100, 0, 100};
  Frames(1);
  EXPECT_FLOAT_EQ(safe.anchorMin.y, 100.0f / 2400);
  EXPECT_FLOAT_EQ(safe.anchorMax.y, 2300.0f / 2400);
  const ElementRect& page = *list.Child("Page")->rect;
  EXPECT_EQ(page.anchorMax, glm::vec2(0.5f, safe.anchorMax.y)) << "keeps its width";
  const ElementRect& slip = *list.Child("Slip")->rect;
  EXPECT_EQ(slip.anchorMin, glm::vec2(0, safe.anchorMin.y)) << "moves to the lower edge of the safe area";
  EXPECT_EQ(slip.anchorMax, slip.anchorMin) << "keeps its size";
  game->screen.Resize(1000, 1200);  // with 50 empty pixels at each side, where notches don't matter
  game->screen.notches = {80, 0, 40, 0};
  Frames(1);
  EXPECT_FLOAT_EQ(safe.anchorMin.x, 30.0f / 900);
  EXPECT_EQ(safe.anchorMax.x, 1);
}

TEST_F(CanvasHelperTest, ReportsANewSizeButOnPhonesOnlyARotation) {
  const std::pair<bool, const char*> CASES[] = {{false, "size tall, size wide, size tall, "},
                                                {true, "tall, turn wide, turn tall, "}};
  for (const auto& [isMobile, expected] : CASES) {
    settings.isMobile = isMobile;
    RestartInWindow(960, 1280);
    SceneObject& listener = Build(R"({"name": "Screen", "Canvas": {}, "CanvasHelper": {}})");
    Frames(1);
    std::string events;
    CanvasHelper::onResolutionChange.Add(&listener, [&events] { events += "size "; });
    CanvasHelper::onOrientationChange.Add(&listener, [&events] { events += "turn "; });
    for (const auto& [width, height] : {std::pair(960, 1000), {1280, 960}, {960, 1280}}) {
      game->screen.Resize(width, height);
      Frames(3);
      // isLandscape describes the window. The game's picture in it is never wider than it is high.
      events += CanvasHelper::isLandscape ? "wide, " : "tall, ";
    }
    EXPECT_EQ(events, expected);
  }
}

TEST_F(CanvasHelperTest, CanvasFitsThePhonesWidthOrAWiderScreensHeight) {
  const Canvas& canvas = Build(R"({"name": "Screen", "Canvas": {}, "CanvasScaleMatchModifier": {}})").Need<Canvas>();
  const struct {
    int width, height;
    float match;
  } SCREENS[] = {{1080, 1920, 0}, {540, 960, 0}, {1080, 2400, 0}, {1536, 2048, 1}, {540, 900, 1}};
  for (const auto& screen : SCREENS) {
    game->screen.Resize(screen.width, screen.height);
    Frames(1);
    EXPECT_EQ(canvas.match, screen.match) << screen.width << " x " << screen.height;
  }
}

}  // namespace
