#include "engine/ui/Controls.h"

#include <gmock/gmock.h>

#include "TestGame.h"
#include "engine/touch/Input.h"
#include "engine/ui/Element.h"
#include "engine/ui/Find.h"

using testing::ElementsAre;
using testing::IsEmpty;

namespace {

std::vector<std::string> calls;

struct ControlLog : Component {
  void AddText(std::string word) { calls.push_back(word); }
  void AddNumber(float value) { calls.push_back(fmt::format("{}", value)); }
  void AddSwitch(bool on) { calls.push_back(on ? "on" : "off"); }
  void AddName() { calls.push_back(Object().name); }
  static void Describe(Type<ControlLog>& type) {
    type.Action("AddText", &ControlLog::AddText)
        .Action("AddNumber", &ControlLog::AddNumber)
        .Action("AddSwitch", &ControlLog::AddSwitch)
        .Action("AddName", &ControlLog::AddName);
  }
};
REGISTER_TYPE(ControlLog);

// Tests elements on a canvas of 640 × 1138 units. One unit is one pixel.
class ControlsTest : public TestGame {
 protected:
  ControlsTest() {
    RestartInWindow(640, 1138);
    calls.clear();
  }

  SceneObject& OnCanvas(const std::string& children) {
    SceneObject& canvas = Build(R"({"name": "Canvas", "Canvas": {}, "ControlLog": {}, "children": [)" + children + "]}");
    Frames(2);
    return canvas;
  }
  void Tap(glm::vec2 place) {
    game->input.Press(1, place);
    game->input.Lift(1);
    Frames(2);
  }
  void Drag(glm::vec2 from, glm::vec2 to, int frames = 10) {
    game->input.Press(1, from);
    for (int i = 1; i <= frames; ++i) {
      Frames(1);
      game->input.Move(1, glm::mix(from, to, static_cast<float>(i) / static_cast<float>(frames)));
    }
    Frames(1);
  }
};

constexpr glm::vec2 MIDDLE(320, 569);

TEST_F(ControlsTest, ButtonRunsCallbacksFromDataAndCode) {
  SceneObject& canvas = OnCanvas(R"({"name": "Go", "Image": {},
      "Button": {"onClick": [["/", "ControlLog.AddText", "one"], ["/", "ControlLog.AddText", "two"]]}})");
  Button& button = canvas.Child("Go")->Need<Button>();
  ControlLog& log = canvas.Need<ControlLog>();
  button.onClick.added.Add(&log, &ControlLog::AddName);
  button.onClick.stored[0].isOn = false;
  Tap(MIDDLE);
  EXPECT_THAT(std::exchange(calls, {}), ElementsAre("two", "Canvas"));
  button.onClick.added.Remove(&log, &ControlLog::AddName);
  button.onClick.SwitchOffStored();
  Tap(MIDDLE);
  EXPECT_THAT(calls, IsEmpty());
  button.onClick.stored[0].isOn = true;
  button.interactable = false;
  Tap(MIDDLE);
  button.Click();
  EXPECT_THAT(calls, IsEmpty());
}

TEST_F(ControlsTest, PressedButtonSinksWithoutChangingItsPosition) {
  SceneObject& canvas =
      OnCanvas(R"({"name": "Go", "Image": {}, "Button": {"onClick": [["/", "ControlLog.AddText", "clicked"]]}})");
  SceneObject& go = *canvas.Child("Go");
  const float height = go.WorldPosition().y;
  game->input.Press(1, MIDDLE);
  Frames(1);
  EXPECT_FLOAT_EQ(go.WorldPosition().y, height - 4);
  EXPECT_LT(go.Get<Image>()->TintedColor().r, 1);
  EXPECT_EQ(go.position, glm::vec3(0));
  game->input.Move(1, {10, 10});  // the finger leaves the button before it is lifted
  game->input.Lift(1);
  Frames(10);
  EXPECT_FLOAT_EQ(go.WorldPosition().y, height);
  EXPECT_EQ(go.Get<Image>()->TintedColor(), Color::WHITE);
  EXPECT_THAT(calls, IsEmpty());
}

TEST_F(ControlsTest, TransformedElementsAreTouchedWhereTheyAreSeen) {
  struct {
    const char* place;
    glm::vec2 hit, miss;  // a point on the element and one beside it, relative to the middle of the screen
  } cases[] = {
      {R"("scale": [1, 1, 0])", {45, 0}, {55, 0}},
      {R"("scale": [-2, 1])", {95, 0}, {0, 55}},
      {R"("rotation": [0, 180, 0], "pivot": [0, 0.5])", {-95, 0}, {5, 0}},
      {R"("rotation": [180, 0, 0], "pivot": [0.5, 0])", {0, -95}, {0, 5}},
      {R"("rotation": 90, "size": [200, 20])", {0, 95}, {95, 0}},
  };
  for (const auto& [place, hit, miss] : cases) {
    SceneObject& canvas = OnCanvas(fmt::format(
        R"({{"name": "x", {}, "children": [{{"anchor": "stretch", "size": [0, 0], "Image": {{}}, "Button": {{"onClick": [["/", "ControlLog.AddName"]]}}}}]}})",
        place));
    Tap(MIDDLE + miss);
    EXPECT_THAT(calls, IsEmpty()) << place;
    Tap(MIDDLE + hit);
    EXPECT_EQ(std::exchange(calls, {}).size(), 1u) << place;
    canvas.DestroyNow();
  }
  OnCanvas(R"({"scale": [0, 1], "Image": {}, "Button": {"onClick": [["/", "ControlLog.AddName"]]}})");
  Tap(MIDDLE);
  EXPECT_THAT(calls, IsEmpty());
}

TEST_F(ControlsTest, CheckBoxAndSliderReportOnlyChanges) {
  SceneObject& canvas = OnCanvas(R"(
      {"name": "Box", "anchor": "top", "Image": {}, "children": [{"name": "Mark"}],
       "CheckBox": {"mark": "Mark", "onChange": [["/", "ControlLog.AddSwitch"]]}},
      {"name": "Bar", "size": [200, 40], "Image": {},
       "children": [{"name": "Fill", "Image": {}}, {"name": "Knob", "size": [10, 10]}],
       "Slider": {"most": 10, "wholeNumbers": true, "fill": "Fill", "knob": "Knob",
                  "onChange": [["/", "ControlLog.AddNumber"]]}})");
  SceneObject& mark = *canvas.Child("Box/Mark");
  EXPECT_FALSE(mark.IsActive());
  Tap(VisibleMiddle(*canvas.Child("Box")));
  EXPECT_TRUE(mark.IsActive());
  canvas.Child("Box")->Get<CheckBox>()->Set(true);
  EXPECT_THAT(std::exchange(calls, {}), ElementsAre("on"));

  Drag(MIDDLE, MIDDLE + glm::vec2(40, 300), 1);
  canvas.Child("Bar")->Get<Slider>()->Set(7.2f);
  Frames(1);
  EXPECT_THAT(calls, ElementsAre("5", "7"));
  EXPECT_FLOAT_EQ(canvas.Child("Bar/Fill")->Get<Image>()->amount, 0.7f);
  EXPECT_FLOAT_EQ(canvas.Child("Bar/Knob")->WorldPosition().x, 360);
}

class ScrollTest : public ControlsTest {
 protected:
  // Builds a scroll view of 200 × 300 with five buttons, each 100 high.
  ScrollTest() {
    std::string rows;
    for (int i = 0; i < 5; ++i)
      rows += fmt::format(
          R"({}{{"name": "{}", "size": [0, 100], "Image": {{}}, "ControlLog": {{}}, "Button": {{"onClick": [[".", "ControlLog.AddName"]]}}}})",
          i ? "," : "", i);
    SceneObject& canvas = OnCanvas(R"({"name": "View", "size": [200, 300], "ScrollView": {"content": "List"}, "children": [
        {"name": "List", "anchor": "stretch-top", "size": [0, 0],
         "Stack": {"isVertical": true, "stretches": true, "fitsHeight": true}, "children": [)" +
                                   rows + "]}]}");
    view = canvas.Child("View")->Get<ScrollView>();
  }
  float Top() const { return ScreenRect(*view->content).w - (MIDDLE.y + 150); }

  Ref<ScrollView> view;
};

TEST_F(ScrollTest, ListFollowsADragAndItsButtonsClick) {
  Tap(MIDDLE);
  EXPECT_THAT(std::exchange(calls, {}), ElementsAre("1"));
  EXPECT_FLOAT_EQ(view->Position().y, 1);
  Drag(MIDDLE, MIDDLE + glm::vec2(0, 100), 50);
  EXPECT_NEAR(Top(), 100, 15);
  for (int i = 0; i < 20; ++i) Frames(1);  // the finger rests, so the list won't glide on
  const float top = Top();
  game->input.Lift(1);
  Frames(30);
  EXPECT_FLOAT_EQ(Top(), top);
  EXPECT_THAT(calls, IsEmpty());
  EXPECT_NEAR(view->Position().y, 0.5, 0.1);
  Tap(MIDDLE);
  EXPECT_THAT(calls, ElementsAre("2"));
}

TEST_F(ScrollTest, DragThatBeginsSidewaysStillScrolls) {
  Drag(MIDDLE, MIDDLE + glm::vec2(20, 5), 1);
  for (const float way : {30, 80}) {
    game->input.Move(1, MIDDLE + glm::vec2(20, way));
    Frames(1);
  }
  EXPECT_NEAR(Top(), 50, 1);
}

TEST_F(ScrollTest, TapStopsAFlickedListWithoutAClick) {
  Drag(MIDDLE, MIDDLE + glm::vec2(0, 60), 3);
  game->input.Lift(1);
  Frames(2);
  const float before = Top();
  Frames(3);
  EXPECT_GT(Top(), before + 5);
  Tap(MIDDLE);
  const float caught = Top();
  Frames(5);
  EXPECT_FLOAT_EQ(Top(), caught);
  EXPECT_THAT(calls, IsEmpty());
}

TEST_F(ScrollTest, SecondFingerTakesOverTheScrolling) {
  Drag(MIDDLE, MIDDLE + glm::vec2(0, 60));
  const float top = Top();
  const glm::vec2 below = MIDDLE - glm::vec2(0, 120);
  game->input.Press(2, below);
  for (const float way : {20, 40}) {
    Frames(1);
    game->input.Move(2, below + glm::vec2(0, way));
  }
  Frames(1);
  game->input.Lift(1);
  Frames(1);
  EXPECT_NEAR(Top(), top + 20, 1);
}

TEST_F(ScrollTest, ListSpringsBackFromBeyondItsEnds) {
  Drag(MIDDLE, MIDDLE - glm::vec2(0, 140), 10);
  EXPECT_LT(Top(), -30);
  game->input.Lift(1);
  Frames(3);
  EXPECT_LT(Top(), -5);
  Frames(60);
  EXPECT_NEAR(Top(), 0, 0.01);
  view->SetPosition({0, 0});
  EXPECT_FLOAT_EQ(Top(), 200);
  for (const char* name : {"0", "1", "2", "3"}) view->content->Child(name)->Destroy();
  Frames(3);
  EXPECT_NEAR(Top(), 0, 0.01);
}

TEST_F(ScrollTest, EdgeShadesShowHowMuchContentIsHidden) {
  for (Ref<Image>* shade : {&view->startShade, &view->endShade}) {
    SceneObject& object = view->Object().Parent()->AddChild("Shade");
    SetExtent(object, {200, 40});
    *shade = &object.Add<Image>();
  }
  struct {
    float hiddenAbove, start, end;
  } cases[] = {{0, 0, 1}, {10, 0.25f, 1}, {100, 1, 1}, {190, 1, 0.25f}, {200, 1, 0}};
  for (const auto& [hiddenAbove, start, end] : cases) {
    view->SetPosition({0, 1 - hiddenAbove / 200});
    Frames(1);
    EXPECT_NEAR(view->startShade->color.a, start, 0.01) << hiddenAbove;
    EXPECT_NEAR(view->endShade->color.a, end, 0.01) << hiddenAbove;
  }
}

TEST_F(ScrollTest, ClippedButtonsCantBeTouched) {
  Tap(MIDDLE - glm::vec2(0, 190));
  EXPECT_THAT(calls, IsEmpty());
  EXPECT_EQ(FindVisible("4"), nullptr);
  view->SetPosition({0, 0});
  SceneObject* last = FindVisible("4");
  ASSERT_TRUE(last);
  Tap(VisibleMiddle(*last));
  EXPECT_THAT(calls, ElementsAre("4"));
}

TEST_F(ControlsTest, MouseWheelScrollsHorizontalViews) {
  SceneObject& canvas = OnCanvas(R"({"name": "Row", "size": [200, 100],
      "ScrollView": {"content": "Things", "horizontal": true, "vertical": false}, "children": [
        {"name": "Things", "size": [600, 100], "Image": {}}]})");
  const Ref<ScrollView> row = canvas.Child("Row")->Get<ScrollView>();
  struct {
    glm::vec2 notches;
    float place;
  } cases[] = {{{20, 0}, 1}, {{-20, 0}, 0}, {{0, -20}, 1}, {{0, 20}, 0}};
  for (const auto& [notches, place] : cases) {
    game->input.Wheel(MIDDLE, notches);
    Frames(60);
    EXPECT_FLOAT_EQ(row->Position().x, place) << notches.x << " " << notches.y;
  }
}

}  // namespace
