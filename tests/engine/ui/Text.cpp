#include "engine/ui/Text.h"

#include <gmock/gmock.h>

#include "TestGame.h"
#include "engine/draw/Screen.h"

using testing::ElementsAre;
using testing::HasSubstr;

namespace {

class TextTest : public TestGame {
 protected:
  Text& OnCanvas(const std::string& fields, const char* size = "[400, 100]") {
    SceneObject& canvas =
        Build(fmt::format(R"({{"Canvas": {{}}, "children": [{{"name": "x", "size": {}, "Text": {}}}]}})", size, fields));
    return canvas.Child("x")->Need<Text>();
  }
  // Draws a frame and counts its letters.
  size_t Letters() {
    Frames(1);
    return game->screen.LastFrame().vertices.size() / 4;
  }
  std::set<uint32_t> Colors() {
    Frames(1);
    std::set<uint32_t> colors;
    for (const DrawVertex& vertex : game->screen.LastFrame().vertices) colors.insert(vertex.color);
    return colors;
  }
};

TEST_F(TextTest, OnlyKnownTagsAreRemoved) {
  struct {
    const char *text, *plain;
  } cases[] = {
      {"<color=#00FF00>Perfect < 10: 12</color>", "Perfect < 10: 12"},
      {"<color=#FF0000><</color>", "<"},
      {"a <b>bold</b> <i>word</i></i>", "a bold word"},
      {"<color=red>1</b><size=4> <3 <", "<color=red>1<size=4> <3 <"},
      {"<color=#12345>", "<color=#12345>"},
      {"Élan\n🐙", "Élan\n🐙"},
  };
  for (const auto& [text, plain] : cases) EXPECT_EQ(StripTags(text), plain);
}

TEST_F(TextTest, EscapedTextIsShownAsWritten) {
  const std::string song = EscapeTags("<b>Low</b> <<color=#FF0000>Tide");
  EXPECT_EQ(StripTags(song), song);
  EXPECT_EQ(OnCanvas(R"({"text": "a < b", "wraps": false})").Measure(), [&] {
    Text& written = OnCanvas(R"({"text": "", "wraps": false})");
    written.text = EscapeTags("a < b");
    return written.Measure();
  }()) << "escaping doesn't change the size";
}

TEST_F(TextTest, ShownUnitsCountsUtf16UnitsWithoutTags) {
  Text& text = OnCanvas(R"({"text": "<color=#00FF00>a🐙</color> bé", "shownUnits": 0})");
  EXPECT_EQ(Letters(), 0u);
  // How many letters are drawn if `shownUnits` is 1 to 6. The octopus emoji has two UTF-16 units; the space isn't drawn.
  const size_t seen[] = {1, 2, 2, 2, 3, 4};
  for (int units = 1; units <= 6; ++units) {
    text.shownUnits = units;
    EXPECT_EQ(Letters(), seen[units - 1]) << units;
  }
  text.shownUnits = -1;
  EXPECT_EQ(Letters(), 4u);
}

TEST_F(TextTest, ColorTagsKeepTheOpacityOfTheText) {
  Text& text = OnCanvas(R"({"text": "a<color=#00FF00>b</color>", "color": "#FF0000"})");
  EXPECT_THAT(Colors(), ElementsAre(0xFF0000FF, 0xFF00FF00));
  text.color.a = 0.5f;
  EXPECT_THAT(Colors(), ElementsAre(0x800000FF, 0x8000FF00));
}

TEST_F(TextTest, OnlyWordsThatAreTooLongAreBroken) {
  const Text& text = OnCanvas(R"({"text": "one two  three\nfour", "size": 20, "lineHeight": 1})");
  const auto lines = [&](float width) { return text.Measure(width).y / 20; };
  const glm::vec2 whole = text.Measure();
  EXPECT_EQ(whole.y, 40);
  EXPECT_EQ(lines(whole.x), 2);
  EXPECT_EQ(lines(whole.x - 1), 3);
  EXPECT_EQ(lines(text.Measure(1).x), 15);  // one letter in each line
  EXPECT_LE(text.Measure(100).x, 100);
}

TEST_F(TextTest, TextShrinksUntilItsWordsFit) {
  const auto width = [&] {
    Frames(3);
    float least = 1e9f, most = 0;
    for (const DrawVertex& vertex : game->screen.LastFrame().vertices) {
      least = std::min(least, vertex.position.x);
      most = std::max(most, vertex.position.x);
    }
    return (most - least) * 640 / 540;
  };
  Text& text = OnCanvas(R"({"text": "MULTIPLAYER", "size": 80, "leastSize": 10})", "[200, 100]");
  EXPECT_NEAR(width(), 200, 6);
  text.text = "OK";
  EXPECT_NEAR(width(), text.Measure().x, 12);
}

TEST_F(TextTest, TextsOfAllSizesAreDrawnAsOneShape) {
  Build(R"({"Canvas": {}, "children": [
      {"Text": {"text": "Quick"}}, {"Text": {"text": "brown", "size": 60, "outline": "#000000", "outlineWidth": 3}}, {"Text": {"text": "fox", "size": 17}}]})");
  Frames(1);
  EXPECT_EQ(game->screen.LastFrame().shapes.size(), 1u);
  EXPECT_EQ(game->screen.LastFrame().vertices.size(), (5 + 5 + 5 + 3) * 4u);
}

TEST_F(TextTest, TextShowsBlocksIfTheFontIsMissing) {
  settings.font = "nowhere.ttf";
  Restart();
  OnCanvas(R"({"text": "a b"})");
  EXPECT_EQ(Letters(), 2u);
  EXPECT_THAT(TakeErrors(), ElementsAre(HasSubstr("nowhere.ttf")));
}

}  // namespace
