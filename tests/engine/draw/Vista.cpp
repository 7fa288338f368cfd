#include "engine/draw/Vista.h"

#include "engine/draw/PictureTest.h"

namespace {

TEST_F(PictureTest, DistantPicturesInAVistaAreSmallerAndFade) {
  WriteArt("square", 20, 20, R"(<rect width="20" height="20" fill="#fff"/>)");
  ASSERT_EQ(Pack(), "");
  const auto square = [](const char* place, const char* color, float scale = 1) {
    return fmt::format(R"({{"position": {}, "scale": {}, "SpriteRenderer": {{"sprite": "square", "color": "{}"}}}})", place,
                       scale, color);
  };
  SceneObject& world = Build(R"({"children": [
      {"name": "Camera", "position": [0, 0, -10], "Camera": {"size": 1, "background": "#000000"}},
      {"name": "Vista", "Vista": {"eye": "Eye", "haze": [40, 80]}, "children": [{"name": "Eye", "position": [0, 1, 0]},)" +
                             square("[-0.3, 1.5, 10]", "#ff0000") + "," + square("[-0.6, 2, 20]", "#0000ff", 4) + "," +
                             square("[0.6, 1.5, 20]", "#00ff00") + "," + square("[0, -1, 60]", "#ffffff", 6) + "," +
                             square("[0, 1, -5]", "#ffffff", 9) + "]}]}");
  Frames(1);
  Look();
  constexpr struct {
    const char* what;
    int x, y;
    const char* color;
  } CASES[] = {{"in the same place as in the 2D world", 20, 150, "#FF0000"},
               {"behind the first, and larger", 20, 165, "#0000FF"},
               {"at twice the distance, half as far from the middle", 80, 125, "#00FF00"},
               {"and half as large", 80, 133, "#000000"},
               {"in the haze", 50, 67, "#808080"},
               {"behind the viewer, so it isn't drawn", 50, 100, "#000000"}};
  for (const auto& [what, x, y, color] : CASES) EXPECT_EQ(ColorAt(x, y), color) << what;

  const auto& vista = world.Child("Vista")->Need<Vista>();
  for (const auto& [screen, across, far] :
       {std::tuple{glm::vec2(100, 50), 1, 20}, {{100, 80}, 2, 40}, {{100, 150}, 2, 40}}) {
    const glm::vec3 seen = vista.GroundAt(screen, 40);
    EXPECT_NEAR(seen.x, across, 0.001) << screen.y;
    EXPECT_NEAR(seen.z, far, 0.001) << screen.y;
  }
}

}  // namespace
