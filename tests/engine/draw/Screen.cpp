#include "engine/draw/Screen.h"

#include <SDL.h>
#include <gmock/gmock.h>

#include "engine/draw/Camera.h"
#include "engine/draw/PictureTest.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/draw/Textures.h"
#include "engine/files/Resources.h"

using testing::AllOf;
using testing::ElementsAre;
using testing::Gt;
using testing::HasSubstr;
using testing::Lt;

namespace {

constexpr auto RED = "#FF0000", GREEN = "#00FF00", BLUE = "#0000FF", BACK = "#000000";

class ScreenTest : public PictureTest {
 protected:
  ScreenTest() {
    // Red on the left, green on the right.
    WriteArt("flags/two", 20, 10,
             R"(<rect width="10" height="10" fill="#f00"/><rect x="10" width="10" height="10" fill="#0f0"/>)");
    WriteArt("flags/blue", 20, 20, R"(<rect width="20" height="20" fill="#00f"/>)", R"(data-pivot="0 0")");
    EXPECT_EQ(Pack(), "");
  }

  SceneObject& BuildScene(const std::string& children) {
    return Build(R"({"Camera": {"size": 1, "background": "#000000"}, "children": [)" + children + "]}");
  }
};

TEST_F(ScreenTest, PicturesArePlacedByTheirPivotAndCanBeMirrored) {
  BuildScene(R"({"position": [0, 0.5], "SpriteRenderer": {"sprite": "flags/two"}},
                {"position": [0, 0], "scale": [-1, 1], "SpriteRenderer": {"sprite": "flags/two"}},
                {"position": [0, -0.5], "rotation": [0, 180, 0], "SpriteRenderer": {"sprite": "flags/two"}},
                {"position": [0, -0.7], "scale": [1, 1, 0], "rotation": 90, "SpriteRenderer": {"sprite": "flags/two"}},
                {"position": [0.2, 0.2], "SpriteRenderer": {"sprite": "flags/blue"}})");
  Look();
  EXPECT_THAT((std::vector{ColorAt(44, 150), ColorAt(56, 150), ColorAt(38, 150), ColorAt(62, 150)}),
              ElementsAre(RED, GREEN, BACK, BACK));
  EXPECT_THAT((std::vector{ColorAt(44, 100), ColorAt(56, 100)}), ElementsAre(GREEN, RED));
  EXPECT_THAT((std::vector{ColorAt(44, 50), ColorAt(56, 50)}), ElementsAre(GREEN, RED));
  EXPECT_THAT((std::vector{ColorAt(50, 24), ColorAt(50, 36)}), ElementsAre(RED, GREEN));
  EXPECT_THAT((std::vector{ColorAt(71, 121), ColorAt(88, 138), ColorAt(68, 121)}), ElementsAre(BLUE, BLUE, BACK));
}

TEST_F(ScreenTest, SceneChangesAreVisibleInTheNextFrame) {
  SceneObject& scene = BuildScene(
      R"({"name": "a", "children": [{"name": "b", "position": [0, 0], "SpriteRenderer": {"sprite": "flags/blue", "color": "#FFFFFF80"}}]})");
  const auto look = [&] { return Look(), ColorAt(10 + 50, 110); };
  SceneObject& moved = *scene.Child("a/b");
  EXPECT_EQ(look(), "#000080");
  moved.Get<SpriteRenderer>()->SetEnabled(false);
  EXPECT_EQ(look(), BACK);
  moved.Get<SpriteRenderer>()->SetEnabled(true);
  scene.Child("a")->Hide();
  EXPECT_EQ(look(), BACK);
  moved.SetParent(&scene);
  EXPECT_EQ(look(), "#000080");
  moved.Get<SpriteRenderer>()->DestroyNow();
  EXPECT_EQ(look(), BACK);
  auto& added = moved.Add<SpriteRenderer>();
  added.sprite = game->resources.Load<Sprite>("flags/blue");
  EXPECT_EQ(look(), BLUE);
}

TEST_F(ScreenTest, PicturesReturnAfterTheDeviceLosesItsTextures) {
  BuildScene(R"({"SpriteRenderer": {"sprite": "flags/blue"}})");
  Look();
  SDL_Event event = {.type = SDL_RENDER_DEVICE_RESET};
  SDL_PushEvent(&event);
  Look();
  EXPECT_EQ(ColorAt(60, 110), BLUE);
}

TEST_F(ScreenTest, TexturesReadForAnEarlierSceneAreDropped) {
  Look();  // creates the textures
  Textures& textures = game->screen.GetTextures();
  const auto& flag = *game->resources.Load<Sprite>("flags/blue");
  textures.Prepare({}, {flag.page}, true);
  textures.BeginScene();
  for (int i = 0; i < 60; ++i) textures.Prepare({}, {}, true);
  WriteArt("flags/blue", 20, 20, R"(<rect width="20" height="20" fill="#0f0"/>)", R"(data-pivot="0 0")");
  EXPECT_EQ(Pack(), "");
  BuildScene(R"({"SpriteRenderer": {"sprite": "flags/blue"}})");
  Look();
  EXPECT_EQ(ColorAt(60, 110), GREEN);
}

TEST_F(ScreenTest, PartialTextureUpdatesKeepTheOtherRows) {
  Textures& textures = game->screen.GetTextures();
  Sprite canvas;
  canvas.size = {20, 20};
  canvas.page = textures.Create(20, 20);
  const auto paint = [&](int y, uint32_t color) { textures.Update(canvas.page, 0, y, 20, 5, std::vector(20 * 5, color)); };
  BuildScene(R"({"name": "canvas", "SpriteRenderer": {}})").Child("canvas")->Need<SpriteRenderer>().sprite = &canvas;
  paint(0, 0xff0000ff);
  Look();
  paint(15, 0xffff0000);
  paint(5, 0xff00ff00);
  Look();
  EXPECT_THAT((std::vector{ColorAt(50, 107), ColorAt(50, 102), ColorAt(50, 97), ColorAt(50, 92)}),
              ElementsAre(RED, GREEN, BACK, BLUE));
}

TEST_F(ScreenTest, DissolveFadesFromTheOldViewToTheNew) {
  SceneObject& flag = *BuildScene(R"({"name": "flag", "SpriteRenderer": {"sprite": "flags/blue"}})").Child("flag");
  const auto look = [&] { return Look(), ColorAt(60, 110); };
  EXPECT_EQ(look(), BLUE);
  game->screen.Dissolve();
  flag.Hide();
  game->screen.Dissolve();  // a second call in the same frame changes nothing
  EXPECT_EQ(look(), BLUE);
  game->RunFrame(0.03);
  EXPECT_THAT(look(), AllOf(Gt(BACK), Lt(BLUE)));
  for (int i = 0; i < 10; ++i) game->RunFrame(0.03);
  EXPECT_EQ(look(), BACK);
  flag.Show(), look();
  game->screen.Dissolve(glm::vec4(0, 0, 30, 30));  // only these two parts fade, and the flag is between them
  game->screen.Dissolve(glm::vec4(80, 170, 100, 200));
  flag.Hide();
  EXPECT_EQ(look(), BACK);
  flag.Show(), look();
  game->screen.Dissolve(glm::vec4(0, 0, 30, 30));
  game->screen.Dissolve();  // of two fades in the same frame, the larger part counts
  flag.Hide();
  EXPECT_EQ(look(), BLUE);
  game->screen.Dissolve(glm::vec4(0, 0, 30, 30));  // the fade before hasn't ended, and goes on
  EXPECT_EQ(look(), BLUE);
  for (int i = 0; i < 10; ++i) game->RunFrame(0.03);
  flag.Show(), look();
  game->screen.Dissolve(glm::vec4(-300, 0, 100, 200));  // may reach beyond the screen
  flag.Hide();
  EXPECT_EQ(look(), BLUE);
  game->screen.EndDissolve();
  EXPECT_EQ(look(), BACK);
}

TEST_F(ScreenTest, ViewportIsAtMostThreeToFourWide) {
  game->screen.Resize(400, 200);
  EXPECT_EQ(glm::ivec2(game->screen.Width(), game->screen.Height()), glm::ivec2(150, 200));
  EXPECT_EQ(game->screen.WindowToViewport({125, 200}), glm::vec2(0, 0));
  SceneObject& scene = BuildScene(R"({"name": "flag", "SpriteRenderer": {"sprite": "flags/blue", "size": [9, 9]}})");
  Look();
  EXPECT_EQ(ColorAt(123, 150), "#0B1020");
  EXPECT_EQ(ColorAt(276, 150), "#0B1020");
  EXPECT_EQ(ColorAt(201, 150), BLUE);
  const Camera& camera = scene.Need<Camera>();
  EXPECT_EQ(camera.ToWorld({75, 100}), glm::vec2(0));
  EXPECT_EQ(camera.ToScreen({0.5f, -1, 7}), glm::vec2(125, 0));
  game->screen.Resize(151, 200);
  Look();
  EXPECT_EQ(ColorAt(1, 150), BACK) << "this window has no room for a margin on the left";
}

TEST_F(ScreenTest, MissingPictureShowsACheckPattern) {
  BuildScene(R"({"name": "x", "SpriteRenderer": {"sprite": "flags/gone"}})");
  EXPECT_THAT(TakeErrors(), ElementsAre(HasSubstr("x: SpriteRenderer.sprite: there is no Sprite \"flags/gone\"")));
  Look();
  EXPECT_EQ(ColorAt(14, 136), "#FF00FF");
}

}  // namespace
