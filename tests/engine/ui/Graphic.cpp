#include "engine/ui/Graphic.h"

#include "TestGame.h"
#include "engine/draw/DrawList.h"
#include "engine/draw/Screen.h"

namespace {

// Tests an image of 100 × 100 in the lower left corner of a canvas of 640 × 1138 units. One unit is one pixel.
class ImageTest : public TestGame {
 protected:
  ImageTest() {
    RestartInWindow(640, 1138);
    SceneObject& canvas = Build(R"({"Canvas": {}, "children": [{"name": "x", "anchor": "bottom-left", "Image": {}}]})");
    image = canvas.Child("x")->Get<Image>();
  }

  // Returns the left, bottom, right and top of the drawn image, and how much of the element it covers, in percent.
  std::string Seen() {
    Frames(1);
    const DrawList& frame = game->screen.LastFrame();
    glm::vec2 least(1e9f), most(-1e9f);
    for (const DrawVertex& vertex : frame.vertices) {
      least = glm::min(least, vertex.position);
      most = glm::max(most, vertex.position);
    }
    float area = 0;
    for (size_t i = 0; i + 2 < frame.indices.size(); i += 3) {
      const auto corner = [&](size_t k) { return frame.vertices[static_cast<size_t>(frame.indices[i + k])].position; };
      const glm::vec2 a = corner(1) - corner(0), b = corner(2) - corner(0);
      area += std::abs(a.x * b.y - a.y * b.x) / 2;
    }
    return fmt::format("{:.0f} {:.0f} {:.0f} {:.0f}: {:.0f}", least.x, least.y, most.x, most.y, area / 100);
  }

  Ref<Image> image;
};

TEST_F(ImageTest, FillShowsOnlyTheFilledPart) {
  using enum Image::Fill;
  struct {
    Image::Fill fill;
    float amount;
    const char* seen;
  } cases[] = {
      {ALL, 0.3f, "0 0 100 100: 100"},       {FROM_LEFT, 0.3f, "0 0 30 100: 30"},   {FROM_RIGHT, 0.3f, "70 0 100 100: 30"},
      {FROM_BOTTOM, 0.3f, "0 0 100 30: 30"}, {FROM_TOP, 0.3f, "0 70 100 100: 30"},  {CLOCKWISE, 0.25f, "50 50 100 100: 25"},
      {CLOCKWISE, 0.5f, "50 0 100 100: 50"}, {CLOCKWISE, 0.75f, "0 0 100 100: 75"}, {CLOCKWISE, 7, "0 0 100 100: 100"},
  };
  for (const auto& [fill, amount, seen] : cases) {
    image->fill = fill;
    image->amount = amount;
    EXPECT_EQ(Seen(), seen) << EnumToName(fill) << " " << amount;
  }
  image->amount = 0;
  Frames(1);
  EXPECT_TRUE(game->screen.LastFrame().vertices.empty());
}

TEST_F(ImageTest, ImageKeepsThePicturesAspectOrTakesItsSize) {
  Sprite flag;
  flag.size = {40, 20};
  image->sprite = flag;
  image->keepsAspect = true;
  EXPECT_EQ(Seen(), "0 25 100 75: 50");
  image->SetNativeSize();
  EXPECT_EQ(Seen(), "0 0 40 20: 8");
}

}  // namespace
