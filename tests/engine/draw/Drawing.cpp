// Draws everything that the game can draw in one scene, checks some colours and saves it as build/pictures/Drawing.png.
#include "engine/draw/Material.h"
#include "engine/draw/PictureTest.h"
#include "engine/files/Resources.h"

namespace {

class DrawingTest : public PictureTest {
 protected:
  DrawingTest() {
    settings.content = "tests/engine/draw";
    RestartInWindow(540, 960);
    EXPECT_EQ(Pack(settings.content / "art"), "");
    std::ifstream file("tests/engine/draw/Drawing.json");
    Build(std::string(std::istreambuf_iterator<char>(file), {}));
  }

  // Returns the colour at a point of the world, as the scene's camera shows it.
  std::string ColorAtWorld(float x, float y) const {
    const float pixels = 480 / 5.69f;
    return ColorAt(static_cast<int>(270 + x * pixels), static_cast<int>(480 + y * pixels));
  }
};

TEST_F(DrawingTest, AllDrawingFeaturesHaveTheExpectedColors) {
  Wait(1.5);
  Look("build/pictures/Drawing.png");
  constexpr auto ROSE = "#EF476F", LAMP = "#FFD166", MINT = "#06D6A0", SKY = "#4CC9F0", SEA = "#0F3460", NIGHT = "#16213E";
  struct Case {
    const char* what;
    float x, y;
    const char* color;
  };
  const Case cases[] = {
      {"the highest order is in front", -0.6f, 4.3f, ROSE},
      {"nearer is in front of farther", 0.05f, 4.3f, LAMP},
      {"the middle order is in front of the lowest", 0.7f, 4.3f, MINT},
      {"the lowest order", 1.3f, 4.3f, SKY},
      {"inside of the mask", 0.2f, 2.2f, ROSE},
      {"outside of the mask", 1.5f, 2.1f, SEA},
      {"the part of the fish outside of its mask", 0.1f, 2.72f, SEA},
      {"a panel's corner keeps its size", -1.32f, 0.72f, LAMP},
      {"the middle is stretched", -0.2f, 0.3f, SEA},
      {"a mirrored panel", 2.6f + 0.27f, 0.57f, LAMP},
      {"the fish looks to the right", -2.0f, -1.4f, ROSE},
      {"shared material", -1, -2.7f, SKY},
      {"nothing here", 0, -2.7f, NIGHT},
  };
  for (const Case& each : cases) EXPECT_EQ(ColorAtWorld(each.x, each.y), each.color) << each.what;

  game->resources.Load<Material>("tint")->Set("_Color", Color::BLACK);
  Look();
  for (const float x : {-1.0f, 1.0f}) EXPECT_EQ(ColorAtWorld(x, -2.7f), "#000000");
}

}  // namespace
