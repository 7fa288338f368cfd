#include "engine/draw/PackedPictures.h"

#include <gmock/gmock.h>

#include "engine/draw/PictureTest.h"
#include "engine/draw/Sprite.h"
#include "engine/draw/Textures.h"
#include "engine/files/Resources.h"

using testing::AllOf;
using testing::HasSubstr;

namespace {

class PackedPicturesTest : public PictureTest {
 protected:
  const Sprite* Find(const std::string& name) { return game->resources.Load<Sprite>(name); }
  void WriteSquare(const std::string& name, const std::string& color, const std::string& marks = "") {
    WriteArt(name, 20, 20, fmt::format(R"(<rect width="20" height="20" fill="{}"/>)", color), marks);
  }
};

TEST_F(PackedPicturesTest, SpritesHaveThePivotAndBorderOfTheirSvg) {
  WriteArt("ui/panel", 96, 48, "<rect width='96' height='48'/>", R"(data-border="32 16 8 4" data-pivot="0.5 0")");
  WriteSquare("chars/otter/eye", "red");
  EXPECT_EQ(Pack(), "");
  const Sprite* panel = Find("ui/panel");
  ASSERT_TRUE(panel);
  EXPECT_EQ(panel->size, glm::vec2(96, 48));
  EXPECT_EQ(panel->pivot, glm::vec2(0.5f, 0));
  EXPECT_EQ(panel->border, glm::vec4(32, 16, 8, 4));
  EXPECT_TRUE(Find("chars/otter/eye"));
  EXPECT_FALSE(Find("ui/eye"));
  EXPECT_FALSE(Find("../ui/panel"));
  EXPECT_EQ(TakeErrors().size(), 1u);
}

TEST_F(PackedPicturesTest, TiltedPictureWithAClearEdgeFadesIntoTheBackground) {
  WriteSquare("a/card", "#0f0", R"(data-clear-edge="2")");
  Pack();
  Build(R"({"Camera": {"size": 1, "background": "#000000"}, "rotation": 10, "scale": 3,
      "SpriteRenderer": {"sprite": "a/card"}})");
  Look();
  for (int y = 80; y < 120; ++y) {
    std::set<std::string> edge;
    for (int x = 10; x < 50; ++x) edge.insert(ColorAt(x, y));
    EXPECT_GT(edge.size(), 2u) << "row " << y << " jumps from black to green";
  }
}

TEST_F(PackedPicturesTest, BrokenSvgIsReportedAndBecomesACheckPattern) {
  WriteArt("a/broken", "<svg width='20' height='20'><rect></svg>");
  WriteArt("a/sizeless", "<svg/>");
  WriteSquare("a/whole", "#0f0");
  const std::string expected = Pack();
  EXPECT_THAT(expected, AllOf(HasSubstr("a/broken.svg: line 1: "), HasSubstr("a/sizeless.svg: an <svg> with a width")));
  EXPECT_EQ(std::ranges::count(expected, '\n'), 2);
  EXPECT_EQ(Pack(), expected) << "the mistakes are reported again until they are corrected";
  Build(R"({"Camera": {"size": 1, "background": "#000000"}, "children": [
      {"SpriteRenderer": {"sprite": "a/broken"}},
      {"position": [0, 0.5], "SpriteRenderer": {"sprite": "a/whole"}}]})");
  Look();
  EXPECT_EQ(ColorAt(50, 150), "#00FF00");
  EXPECT_THAT((std::set{ColorAt(45, 105), ColorAt(55, 105)}), testing::Contains("#FF00FF"));
}

TEST_F(PackedPicturesTest, PicturesArePackedAgainAfterTheDiskWasFull) {
  WriteSquare("a/red", "#f00");
  const std::string limited = "trap '' XFSZ; ulimit -f 0; " + PackCommand(folder / "content/art") + " 2> /dev/null";
  EXPECT_NE(std::system(limited.c_str()), 0);
  EXPECT_FALSE(std::filesystem::exists(settings.pictures / "a/index.json"));
  Pack();
  EXPECT_TRUE(Find("a/red"));
}

TEST_F(PackedPicturesTest, BrokenTextureFileIsLoggedAndShowsACheckPattern) {
  WriteSquare("a/red", "#f00");
  Pack();
  std::ofstream(settings.pictures / "a/0.qoi") << "qoif and no more";
  Build(R"({"Camera": {"size": 1}, "SpriteRenderer": {"sprite": "a/red"}})");
  Look();
  Look();
  const std::string seen = ColorAt(55, 105);
  EXPECT_EQ(seen.substr(1, 2), seen.substr(5, 2)) << "magenta or black, and no red square";
  EXPECT_THAT(TakeErrors(), testing::ElementsAre(testing::ContainsRegex("a/0.qoi: .+")));
}

TEST_F(PackedPicturesTest, HiddenTexturesAreLoadedOnePerFrame) {
  for (const char* name : {"a/one", "b/two", "c/broken"}) WriteSquare(name, "#0f0");
  Pack();
  std::ofstream(settings.pictures / "c/0.qoi") << "qoif and no more";
  SceneObject& scene = Build(R"({"Camera": {"size": 1}, "children": [
      {"SpriteRenderer": {"sprite": "a/one"}}, {"SpriteRenderer": {"sprite": "b/two"}},
      {"SpriteRenderer": {"sprite": "c/broken"}},
      {"name": "Overlay", "Canvas": {}, "children": [{"anchor": "stretch", "size": [0, 0], "Image": {"color": "#0000ff"}}]}]})");
  const Textures& textures = game->screen.GetTextures();
  Look();
  EXPECT_EQ(ColorAt(50, 100), "#0000FF");
  EXPECT_FALSE(textures.AreCoveredLoaded());
  int frames = 1;
  for (; !textures.AreCoveredLoaded() && frames < 1000; ++frames) Look();
  EXPECT_GE(frames, 4);
  EXPECT_LT(frames, 1000);
  EXPECT_EQ(TakeErrors().size(), 1u) << "the broken one";
  scene.Child("Overlay")->Hide();
  Look();
  EXPECT_NE(ColorAt(50, 100), "#0000FF");
}

TEST_F(PackedPicturesTest, OnlyChangedFoldersArePackedAgain) {
  WriteSquare("same/a", "#f00");
  WriteSquare("other/a", "#f00");
  WriteSquare("gone/a", "#f00");
  Pack();
  const auto index = [&](const std::string& name) { return settings.pictures / name / "index.json"; };
  const auto longAgo = std::filesystem::last_write_time(index("same")) - std::chrono::hours(1);
  for (const char* name : {"same", "other"}) std::filesystem::last_write_time(index(name), longAgo);
  WriteSquare("other/b", "#0f0");
  std::filesystem::remove_all(folder / "content/art/gone");
  Pack();
  EXPECT_EQ(std::filesystem::last_write_time(index("same")), longAgo);
  EXPECT_NE(std::filesystem::last_write_time(index("other")), longAgo);
  EXPECT_TRUE(Find("other/b"));
  EXPECT_FALSE(Find("gone/a"));
}

TEST_F(PackedPicturesTest, SpritesShowNoPixelsOfTheirTextureNeighbours) {
  for (int i = 0; i < 9; ++i) WriteSquare(fmt::format("flags/{}", i), i == 4 ? "#0f0" : "#f00");
  Pack();
  SceneObject& scene = Build(R"({"Camera": {"size": 1, "background": "#00FF00"}, "children": [
      {"name": "flag", "SpriteRenderer": {"sprite": "flags/4"}}]})");
  constexpr int HARDLY_SEEN = 4;  // the most red, of 255, that may come from the neighbouring pictures
  for (const float scale : {0.2f, 0.37f, 1.0f, 2.93f}) {
    scene.Child("flag")->scale = glm::vec3(scale);
    Look();
    for (int x = 10; x < 90; ++x)
      for (int y = 60; y < 140; ++y)
        ASSERT_LE(std::stoi(ColorAt(x, y).substr(1, 2), nullptr, 16), HARDLY_SEEN) << scale << " at " << x << ", " << y;
  }
}

}  // namespace
