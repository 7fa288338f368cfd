// Tests small widgets that many screens use.
#include "TestGame.h"
#include "engine/motion/Tween.h"
#include "ui/CheckBoxAnimation.h"
#include "ui/CustomSelectOptionUI.h"
#include "ui/ImageScaleTick.h"
#include "ui/NumberRunning.h"
#include "ui/TabController.h"

namespace {

using WidgetTest = TestGame;

TEST_F(WidgetTest, NumberRunningReachesItsEndAndCallsBackOnce) {
  struct Case {
    double from, to;
    float seconds;
    const char* seen;
  };
  const Case CASES[] = {
      {0, 10, 0.0501f, "3 6 9 10 "}, {100, 0, 0.0501f, "67 34 1 0 "}, {0, 3, 2, "1 2 3 "}, {7, 7, 1, "7 "}, {0, 9, 0, "9 "}};
  for (const Case& run : CASES) {
    auto& number = Build(R"({"name": "Number", "Text": {}, "NumberRunning": {}})").Need<NumberRunning>();
    Frames(1);
    std::string seen;
    int ends = 0;
    number.startRun(run.from, run.to, run.seconds, [&ends] { ++ends; });
    for (int i = 0; i < 10 && ends == 0; ++i) {
      Frames(1);
      seen += number.text->text + " ";
    }
    Frames(3);
    EXPECT_EQ(seen, run.seen);
    EXPECT_EQ(ends, 1);
  }
}

TEST_F(WidgetTest, CheckBoxChangesFromItsFirstPictureToItsLast) {
  auto& box = Build(R"({"name": "Box", "Canvas": {}, "CheckBoxAnimation": {"enable": "On", "disable": "Off"}, "children": [
    {"name": "On", "Image": {}, "ImageAnimate": {"timeChange": 0.1, "isLoop": false, "autoPlay": false}},
    {"name": "Off", "active": false, "Image": {}, "ImageAnimate": {"timeChange": 0.1, "isLoop": false, "autoPlay": false}}]})")
                  .Need<CheckBoxAnimation>();
  Sprite first, last;
  first.name = "first", last.name = "last";
  for (const auto& animation : {box.enable, box.disable}) animation->spriteList = {&first, &last};
  box.Init(true);
  for (int i = 0; i < 3; ++i) {
    box.Toggle();
    const SceneObject& shown = (box.isEnable ? box.enable : box.disable)->Object();
    std::string seen;
    for (int step = 0; step < 5; ++step, Frames(1, 0.06)) {
      const Sprite* sprite = shown.Get<Image>()->sprite.get();
      seen += sprite ? sprite->name + " " : "- ";
    }
    EXPECT_EQ(seen, "first first first first last ") << "change " << i;
  }
}

TEST_F(WidgetTest, OnlyOneTabIsChosen) {
  const SceneObject& bar = Build(R"({"name": "Bar", "TabController": {}, "children": [
    {"name": "A", "TabHeader": {"objInActive": "Off", "listObjActive": ["On"]}, "children": [{"name": "Off"}, {"name": "On"}]},
    {"name": "B", "TabHeader": {"objInActive": "Off", "listObjActive": ["On"]}, "children": [{"name": "Off"}, {"name": "On"}]}]})");
  Frames(1);
  auto chosen = [&bar] {
    std::string names;
    for (const auto& tab : bar.Children())
      if (tab->Child("On")->IsActive() && !tab->Child("Off")->IsActive()) names += tab->name;
    return names;
  };
  bar.Child("A")->Need<TabHeader>().setActive(true);
  EXPECT_EQ(chosen(), "A");
  bar.Child("B")->Need<TabHeader>().setActive(true);
  EXPECT_EQ(chosen(), "B");
  bar.Need<TabController>().DisableAllTab();
  EXPECT_EQ(chosen(), "");
}

TEST_F(WidgetTest, OptionsStopAtTheirEndsOrWrapAround) {
  struct Case {
    int count;
    bool loops;
    const char *steps, *seen;  // steps: buttons to press; seen: the visible option and buttons after each press
  };
  const Case CASES[] = {
      {3, false, ">>><", "1<> 2< 2< 1<> "}, {3, true, ">>><", "1<> 2<> 0<> 2<> "}, {1, false, "><", "0 0 "}};
  for (const Case& choice : CASES) {
    SceneObject& object = Build(R"({"name": "Choice", "children": [
      {"name": "Next", "Button": {}}, {"name": "Previous", "Button": {}},
      {"name": "0"}, {"name": "1"}, {"name": "2"}], "CustomSelectOptionUI": {"btnNext": "Next", "btnPrevious": "Previous"}})");
    auto& options = object.Need<CustomSelectOptionUI>();
    options.isCircleLoop = choice.loops;
    for (int i = 0; i < choice.count; ++i) options.optionObjs.emplace_back(object.Child(std::to_string(i)));
    Frames(1);
    std::string seen;
    for (const char* step = choice.steps; *step; ++step) {
      Button& arrow = *step == '>' ? *options.btnNext : *options.btnPrevious;
      if (arrow.Object().IsActive()) arrow.Click();
      for (const auto& option : options.optionObjs)
        if (option->IsActive()) seen += option->name;
      seen += options.btnPrevious->Object().IsActive() ? "<" : "";
      seen += options.btnNext->Object().IsActive() ? "> " : " ";
    }
    EXPECT_EQ(seen, choice.seen);
  }
}

TEST_F(WidgetTest, ShowAnimationEndsAtTheOriginalPlace) {
  struct Case {
    const char* type;
    glm::vec3 start;  // x, y, scale
  };
  const Case CASES[] = {{"ZOOM_IN", {10, 20, 10}},
                        {"ZOOM_OUT", {10, 20, 0}},
                        {"SHAKE", {10, 20, 2}},
                        {"MOVE_FROM_BOTTOM", {10, -2980, 2}},
                        {"MOVE_FROM_RIGHT", {3010, 20, 2}}};
  for (const Case& kind : CASES) {
    SceneObject& object = Build(fmt::format(
        R"({{"name": "Thing", "position": [10, 20], "scale": 2, "ShowAnimation": {{"showAnimType": "{}"}}}})", kind.type));
    const auto place = [&object] { return glm::vec3(object.position.x, object.position.y, object.scale.x); };
    for (int times = 0; times < 2; ++times) {
      EXPECT_EQ(place(), kind.start) << kind.type;
      object.Show();
      Wait(0.6);
      EXPECT_EQ(place(), glm::vec3(10, 20, 2)) << kind.type;
      object.Hide();
      object.Show();
      Wait(0.2);
      object.Hide();  // in the middle of the animation
      Wait(0.6);
    }
  }
}

TEST_F(WidgetTest, ImageHiddenDuringABeatKeepsItsSize) {
  SceneObject& image = Build(R"({"name": "Face", "scale": 2, "ImageScaleTick": {"scale": [3, 3], "time": 0.1}})");
  image.Need<ImageScaleTick>().Tick(120);
  Wait(0.1);
  EXPECT_GT(image.scale.x, 2.5f);
  image.Hide();
  image.Show();
  image.Need<ImageScaleTick>().Tick(120);
  Wait(0.3);
  EXPECT_FLOAT_EQ(image.scale.x, 2);
}

TEST_F(WidgetTest, HideOnDisableKeepsTheObjectHidden) {
  SceneObject& parent = Build(R"({"name": "Parent", "children": [{"name": "Child", "HideOnDisable": {}}]})");
  parent.Hide();
  parent.Show();
  EXPECT_FALSE(parent.Child("Child")->IsActive());
}

TEST_F(WidgetTest, MovingLoopStaysWithinItsRange) {
  SceneObject& swing = Build(R"({"name": "Swing", "position": [50, 7], "MovingLoop": {"range": 3, "speed": 4}})");
  float least = 100, most = -100;
  for (int i = 0; i < 120; ++i) {
    Frames(1);
    least = std::min(least, swing.position.x);
    most = std::max(most, swing.position.x);
  }
  EXPECT_NEAR(least, -3, 0.05);
  EXPECT_NEAR(most, 3, 0.05);
  EXPECT_EQ(swing.position.y, 7);
}

}  // namespace
