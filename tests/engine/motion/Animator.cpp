#include "engine/motion/Animator.h"

#include <gmock/gmock.h>

#include <cmath>

#include "TestGame.h"
#include "engine/draw/Drawable.h"
#include "engine/draw/Screen.h"
#include "engine/files/Resources.h"
#include "engine/ui/Controls.h"
#include "engine/ui/Find.h"

using testing::ElementsAre;
using testing::HasSubstr;
using testing::Not;

namespace {

// A component for test animations, which can change its colour and call its function.
struct Lamp : Drawable {
  Color color;
  std::vector<std::string> said;
  void Say(const std::string& word) { said.push_back(word); }
  void OnDraw(DrawList&, const glm::mat4&) override {}
  static void Describe(Type<Lamp>& type) { type.Field("color", &Lamp::color).Action("Say", &Lamp::Say); }
};
REGISTER_TYPE(Lamp);

constexpr const char* MACHINE = R"({
  "parameters": { "Sing": "trigger", "Turn": "trigger", "Pace": 1, "lives": 3, "soaked": false },
  "start": "Idle",
  "states": {
    "Idle": { "length": 1, "loop": true, "speed": "Pace", "tracks": { "Body.y": [[0, 0], [0.5, 2, "linear"], [1, 0, "linear"]] } },
    "Sing": { "length": 0.5, "tracks": { "Body.rotation": [[0, 40]], "Body/Hat.active": [[0, true], [0.25, false]],
              "Body.alpha": [[0, 0.5]], "Body.scale": [[0, [-1, 1]]] },
              "calls": [[0, "Lamp.Say", "la"], [0.3, "Lamp.Say", "lala"]] },
    "Wet":  { "length": 1 } },
  "transitions": [
    { "to": "Sing", "when": "Sing", "fade": 0.1 },
    { "from": "Sing", "to": "Idle", "at": 1, "fade": 0.2 },
    { "from": "Wet", "when": "Turn" },
    { "from": "Idle", "to": "Wet", "when": ["lives < 1", "soaked"] } ] })";

class AnimatorTest : public TestGame {
 protected:
  AnimatorTest() { WriteContent("resources/gull.anim.json", MACHINE); }

  SceneObject& MakeGull() {
    return Build(R"({"name": "Gull", "Animator": {"controller": "gull"}, "Lamp": {}, "children": [
        {"name": "Body", "position": [7, 0], "rotation": 5, "Lamp": {}, "children": [{"name": "Hat", "active": false}]}]})");
  }
};

TEST_F(AnimatorTest, StatesFadeAndReleaseValuesTheyDontAnimate) {
  SceneObject& gull = MakeGull();
  SceneObject& body = *gull.Child("Body");
  Animator& animator = gull.Need<Animator>();
  Wait(0.25);
  EXPECT_NEAR(body.position.y, 1, 0.1);
  EXPECT_EQ(body.position.x, 7);
  animator.SetTrigger("Sing");
  Frames(1);
  EXPECT_EQ(animator.State(), "Sing");
  EXPECT_EQ(body.rotation.z, 5) << "the fade has only begun";
  EXPECT_TRUE(body.Child("Hat")->IsActive());
  Wait(0.05);
  EXPECT_NEAR(body.rotation.z, 22.5, 3);
  EXPECT_NEAR(body.position.y, 0.5, 0.15);
  EXPECT_EQ(std::abs(body.scale.x), 1) << "a figure that turns over isn't squashed";
  Wait(0.1);
  EXPECT_EQ(body.rotation.z, 40);
  EXPECT_EQ(body.scale.x, -1);
  EXPECT_EQ(body.Need<Lamp>().color.a, 0.5f);
  body.position.y = -3;
  Wait(0.2);
  EXPECT_EQ(body.position.y, -3) << "other code may change it while no state animates it";
  EXPECT_FALSE(body.Child("Hat")->IsActive());
  Wait(0.5);
  EXPECT_EQ(animator.State(), "Idle");
  EXPECT_EQ(body.rotation.z, 5);
  EXPECT_EQ(body.Need<Lamp>().color.a, 1);
}

TEST_F(AnimatorTest, UnusedTriggersStaySetAndAStateCanRestartItself) {
  Animator& animator = MakeGull().Need<Animator>();
  std::vector<std::string>& said = animator.Object().Need<Lamp>().said;
  animator.SetTrigger("Turn");
  animator.SetTrigger("Sing");
  Wait(0.2);
  animator.SetTrigger("Sing");
  Wait(0.2);
  EXPECT_EQ(animator.State(), "Sing");
  EXPECT_NEAR(animator.StateProgress(), 0.4, 0.05);
  EXPECT_THAT(said, ElementsAre("la", "la"));
  Wait(0.2);
  EXPECT_THAT(said, ElementsAre("la", "la", "lala"));
  EXPECT_EQ(animator.Get("Turn"), 1) << "no transition has used it";
  EXPECT_EQ(animator.Get("Sing"), 0);
}

TEST_F(AnimatorTest, ParametersControlTransitionsAndSpeed) {
  Animator& animator = MakeGull().Need<Animator>();
  animator.Set("Pace", 2);
  Wait(0.25);
  EXPECT_NEAR(animator.StateProgress(), 0.5, 0.05);
  EXPECT_EQ(animator.StateSpeed(), 2);
  animator.Set("lives", 0);
  Frames(1);
  EXPECT_EQ(animator.State(), "Idle");
  animator.Set("soaked", true);
  animator.SetTrigger("Turn");
  Frames(1);
  EXPECT_EQ(animator.State(), "Wet");
  EXPECT_EQ(animator.Get("Turn"), 1);
  Frames(1);
  EXPECT_EQ(animator.State(), "Wet");
  EXPECT_EQ(animator.Get("Turn"), 0) << "reset by a transition that keeps the state";
}

TEST_F(AnimatorTest, UnknownParametersAreIgnoredAndUnknownTriggersLogged) {
  Animator& animator = MakeGull().Need<Animator>();
  EXPECT_TRUE(animator.Has("Sing"));
  EXPECT_FALSE(animator.Has("sing"));
  animator.SetTrigger("sing");
  animator.Set("Nothing", 1);
  Animator& empty = Build(R"({"Animator": {}})").Need<Animator>();
  empty.SetTrigger("Sing");
  empty.Play("Idle");
  Frames(2);
  EXPECT_FALSE(empty.Has("Sing"));
  EXPECT_EQ(empty.State(), "");
  EXPECT_THAT(TakeErrors(), ElementsAre("Gull (Animator): gull has no trigger \"sing\""));
}

TEST_F(AnimatorTest, PlayJumpsIntoAStateAndSpeedZeroHoldsThePose) {
  SceneObject& gull = MakeGull();
  Animator& animator = gull.Need<Animator>();
  animator.speed = 0;
  for (const float part : {0.25f, 0.5f, 0.0f, 1.0f}) {
    animator.Play("Idle", part);
    Frames(2);
    EXPECT_NEAR(gull.Child("Body")->position.y, part <= 0.5f ? 4 * part : 0, 1e-5) << part;
  }
  animator.Play("Dance");
  EXPECT_THAT(TakeErrors(), ElementsAre("Gull (Animator): gull has no state \"Dance\""));
}

TEST_F(AnimatorTest, HiddenAnimatorRestartsWhenShownAgain) {
  SceneObject& gull = MakeGull();
  Animator& animator = gull.Need<Animator>();
  animator.Set("Pace", 2);
  animator.SetTrigger("Sing");
  Wait(0.2);
  gull.Hide();
  animator.SetTrigger("Sing");
  Wait(0.5);
  EXPECT_EQ(gull.Child("Body")->rotation.z, 40);
  gull.Show();
  EXPECT_EQ(gull.Child("Body")->rotation.z, 5) << "before anything is drawn";
  Frames(1);
  EXPECT_EQ(animator.State(), "Idle");
  EXPECT_EQ(animator.Get("Pace"), 2);
}

TEST_F(AnimatorTest, NewControllerStartsFromTheUnanimatedPose) {
  WriteContent("resources/owl.anim.json", R"({"states": {"Sleep": {"length": 1, "tracks": {"Body.x": [[0, 1], [1, 1]]}}}})");
  SceneObject& gull = MakeGull();
  Animator& animator = gull.Need<Animator>();
  animator.SetTrigger("Sing");
  Wait(0.2);
  animator.controller = game->resources.Load<AnimationMachine>("owl");
  EXPECT_FALSE(animator.Has("Sing"));
  Frames(1);
  EXPECT_EQ(animator.State(), "Sleep");
  EXPECT_EQ(gull.Child("Body")->position.x, 1);
  EXPECT_EQ(gull.Child("Body")->rotation.z, 5);
}

TEST_F(AnimatorTest, RealTimeAnimatorRunsAtTimeScaleZero) {
  Animator& still = MakeGull().Need<Animator>();
  Animator& moving = MakeGull().Need<Animator>();
  moving.usesRealTime = true;
  game->clock.scale = 0;
  Wait(0.5);
  EXPECT_EQ(still.StateProgress(), 0);
  EXPECT_NEAR(moving.StateProgress(), 0.5, 0.05);
}

TEST_F(AnimatorTest, TimedCallCanDestroyTheAnimatedObject) {
  WriteContent("resources/bubble.anim.json", R"({"states": {"Pop": {"length": 0.1, "calls": [[0.1, "Destroy"]]}}})");
  const Ref<SceneObject> bubble = Build(R"({"Animator": {"controller": "bubble"}})");
  Wait(0.2);
  EXPECT_FALSE(bubble);
}

// Tests all animated figures of the game: each animation must find the parts that it moves.
class ShippedFiguresTest : public TestGame {
 protected:
  ShippedFiguresTest() : TestGame(true) {}
};

TEST_F(ShippedFiguresTest, AnimationsFindAllPartsOfTheirFigures) {
  int count = 0;
  for (const std::string folder : {"chars", "maps", "notes"})
    for (const std::string& name : game->resources.ListNames(folder, SceneObject::FAMILY)) {
      if (name.find('.') != name.npos) continue;  // other files also end in .json, like .anim.json
      SceneObject& figure = Instantiate(*game->resources.Load<SceneObject>(name));
      for (Animator* animator : figure.AllBelow<Animator>()) {
        ASSERT_TRUE(animator->controller) << name;
        for (const AnimationMachine::Parameter& parameter : animator->controller->parameters) {
          animator->SetTrigger(parameter.name);
          Frames(2);
        }
        EXPECT_NE(animator->State(), "") << name;
        ++count;
      }
      figure.DestroyNow();
    }
  EXPECT_GT(count, 10);
  for (const std::string& error : TakeErrors()) EXPECT_THAT(error, Not(HasSubstr("anim")));
}

// Uses the scene Figures.json, and saves pictures of it in build/pictures to look at.
TEST_F(ShippedFiguresTest, FiguresSingAndMissWhenButtonsAreClicked) {
  std::ifstream file("tests/engine/motion/Figures.json");
  SceneObject& scene = Build(std::string(std::istreambuf_iterator<char>(file), {}));
  Frames(2);
  for (const std::string pose : {"Sing0", "Hold", "Miss"}) {
    FindVisible(pose)->Need<Button>().Click();
    Wait(0.2);
    EXPECT_TRUE(game->screen.SaveScreenshot("build/pictures/Figures-" + pose + ".png"));
  }
  EXPECT_EQ(scene.Child("Otter")->Need<Animator>().State(), "MissNote1");
}

struct Mistake {
  const char* json;
  const char* line;
};

TEST_F(AnimatorTest, BrokenAnimationFileIsLoggedOnceAndMovesNothing) {
  const Mistake MISTAKES[] = {
      {"[1]", "expected an object with \"states\", found a list"},
      {"{\"states\": ", "line 1"},
      {R"({"states": {"A": {"length": 0}}})", "states.A.length: expected more than 0 seconds, found 0"},
      {R"({"states": {"A": {"speed": "Pace"}}})", "states.A.speed: expected a number or a parameter, found \"Pace\""},
      {R"({"states": {"A": {"tracks": {"Body.size": [[0, 1]]}}}})", "states.A.tracks.Body.size: expected a path"},
      {R"({"states": {"A": {"tracks": {"Body.y": [[0, "up"]]}}}})", "Body.y: expected a number, found \"up\""},
      {R"({"states": {"A": {"tracks": {"Body.position": [[0, 1]]}}}})", "Body.position: expected [x, y], found 1"},
      {R"({"states": {"A": {"tracks": {"Body.y": []}}}})", "Body.y: expected a list of [seconds, value]"},
      {R"({"states": {"A": {"tracks": {"Body.y": [[1, 0], [0, 1]]}}}})", "Body.y: the keys must be sorted by time"},
      {R"({"states": {"A": {"tracks": {"Body.y": [[0, 0], [1, 1, "fast"]]}}}})", "expected one of linear, in, out"},
      {R"({"states": {"A": {}}, "start": "B"})", "start: expected the name of a state, found \"B\""},
      {R"({"states": {"A": {}}, "transitions": [{"to": "A"}]})", "transitions.number 1: expected \"when\" or \"at\""},
      {R"({"states": {"A": {}}, "transitions": [{"to": "A", "when": "Go"}]})", "expected a parameter in \"when\""},
      {R"({"states": {"A": {"tracks": {"Tail.y": [[0, 1]]}}}})", "A: Tail.y: there is no such object or property"},
  };
  int number = 0;
  for (const Mistake& mistake : MISTAKES) {
    const std::string name = "broken" + std::to_string(++number);
    WriteContent("resources/" + name + ".anim.json", mistake.json);
    for (int i = 0; i < 2; ++i) {
      SceneObject& figure = Build(R"({"Animator": {"controller": ")" + name + R"("}, "children": [{"name": "Body"}]})");
      Frames(2);
      EXPECT_EQ(figure.Child("Body")->position, glm::vec3(0));
    }
    EXPECT_THAT(TakeErrors(), ElementsAre(testing::AllOf(HasSubstr(name + ".anim.json"), HasSubstr(mistake.line))));
  }
}

}  // namespace
