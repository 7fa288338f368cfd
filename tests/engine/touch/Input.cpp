#include "engine/touch/Input.h"

#include <gmock/gmock.h>

#include "TestGame.h"
#include "engine/scene/Scenes.h"

using testing::ElementsAre;
using testing::IsEmpty;

namespace {

std::vector<std::string> calls;

// Records the touches and clicks of its object.
struct Bell : Component {
  std::string word;
  void OnPress() override { calls.push_back(word + " pressed"); }
  void OnRelease() override { calls.push_back(word + " released"); }
  void Ring() { calls.push_back(word + " rings"); }
  static void Describe(Type<Bell>& type) { type.Field("word", &Bell::word).Action("Ring", &Bell::Ring); }
};
REGISTER_TYPE(Bell);

class InputTest : public TestGame {
 protected:
  InputTest() { calls.clear(); }

  // Runs one frame and describes its touches, like "0 began 1 moved".
  std::string Next() {
    static constexpr const char* PHASES[] = {"began", "moved", "stationary", "ended", "canceled"};
    Frames(1);
    std::string seen;
    for (const Touch& touch : game->input.Touches())
      seen += fmt::format("{}{} {}", seen.empty() ? "" : " ", touch.slot, PHASES[static_cast<int>(touch.phase)]);
    return seen;
  }

  void Tap(glm::vec2 place, double secondsBefore = 1) {
    Wait(secondsBefore);
    game->input.Press(1, place);
    game->input.Lift(1);
    Frames(2);
  }
};

constexpr glm::vec2 HERE(100, 100), THERE(200, 300);

TEST_F(InputTest, QuickTapTakesTwoFrames) {
  game->input.Press(7, HERE);
  game->input.Move(7, THERE);
  game->input.Lift(7);
  game->input.Press(7, HERE);  // a second tap before the next frame
  game->input.Lift(7);
  EXPECT_EQ(Next(), "0 began");
  EXPECT_EQ(game->input.Touches()[0].position, THERE);
  EXPECT_EQ(Next(), "0 ended 1 began");
  EXPECT_EQ(Next(), "1 ended");
  EXPECT_EQ(Next(), "");
}

TEST_F(InputTest, NewFingerGetsTheLowestFreeSlotAndKeepsIt) {
  for (const int finger : {5, 6, 7}) game->input.Press(finger, HERE);
  EXPECT_EQ(Next(), "0 began 1 began 2 began");
  game->input.Lift(6);
  game->input.Move(7, THERE);
  EXPECT_EQ(Next(), "0 stationary 1 ended 2 moved");
  game->input.Press(8, HERE);
  EXPECT_EQ(Next(), "0 stationary 2 stationary 1 began");
  game->input.Move(9, HERE);  // ignored, because this finger was never pressed
  game->input.Lift(9);
  EXPECT_EQ(Next(), "0 stationary 2 stationary 1 stationary");
}

TEST_F(InputTest, KeyChangesAtMostOnceAFrame) {
  Input& input = game->input;
  const auto state = [&] {
    Frames(1);
    return std::string(input.IsHeld("N") ? "held " : "") + (input.WasPressed("N") ? "pressed " : "") +
           (input.WasLifted("N") ? "lifted" : "");
  };
  input.PressKey("N");
  input.LiftKey("N");
  EXPECT_EQ(state(), "held pressed ");
  EXPECT_EQ(state(), "lifted");
  input.PressKey("N");
  EXPECT_EQ(state(), "held pressed ");
  input.PressKey("N");  // keyboards repeat a key that is held
  EXPECT_EQ(state(), "held ");
}

TEST_F(InputTest, LaneKeyPlaysNotesButPressesNoButtons) {
  Build(R"({"Canvas": {}, "children": [{"anchor": "stretch", "size": [0, 0], "Image": {},
      "Button": {"onClick": [[".", "Bell.Ring"]]}, "Bell": {"word": "button"}}]})");
  game->input.laneKeys["D"] = HERE;
  game->input.PressKey("D");
  EXPECT_EQ(Next(), "0 began");
  EXPECT_TRUE(game->input.Touches()[0].onlyNotes);
  EXPECT_EQ(game->input.Touches()[0].position, HERE);
  game->input.laneKeys.clear();  // simulates the end of a song while the key is still held
  game->input.LiftKey("D");
  EXPECT_EQ(Next(), "0 ended");
  EXPECT_THAT(calls, IsEmpty());
  Tap(HERE);
  EXPECT_THAT(calls, ElementsAre("button rings"));
}

TEST_F(InputTest, TapPressesTheTopmostElementBeforeTheWorld) {
  SceneObject& scene = Build(R"({"Camera": {}, "children": [
      {"name": "Front", "Canvas": {"order": 5}, "children": [
          {"name": "button", "size": [100, 100], "Image": {}, "Button": {"onClick": [[".", "Bell.Ring"]]}, "Bell": {"word": "front"}}]},
      {"name": "Back", "Canvas": {"order": 4}, "children": [
          {"size": [300, 300], "Image": {}, "Button": {"onClick": [[".", "Bell.Ring"]]}, "Bell": {"word": "lower"}},
          {"name": "cover", "size": [300, 300], "Image": {}, "Button": {"onClick": [[".", "Bell.Ring"]]}, "Bell": {"word": "upper"},
           "children": [{"size": [200, 40], "position": [0, 120], "Text": {"text": "a label"}}]}]},
      {"BoxCollider": {"size": [6, 6]}, "Bell": {"word": "world"}}]})");
  Frames(1);
  const glm::vec2 middle(270, 480);
  Tap(middle);
  scene.Child("Front")->Hide();
  Tap(middle);
  Tap(middle + glm::vec2(0, 100));  // hits the label
  EXPECT_TRUE(game->input.IsOverInterface(middle));
  scene.Child("Back")->Hide();
  EXPECT_FALSE(game->input.IsOverInterface(middle));
  Tap(middle);
  EXPECT_THAT(calls, ElementsAre("front rings", "upper rings", "upper rings", "world pressed", "world released"));
}

TEST_F(InputTest, QuickSecondTapDoesNotPressANewButton) {
  Build(R"({"Canvas": {}, "children": [
      {"name": "Yes", "size": [300, 300], "Image": {}, "Button": {"onClick": [["..", "Bell.Ring"], [".", "Hide"], ["../Next", "Show"]]}},
      {"name": "Next", "active": false, "size": [300, 300], "Image": {}, "Button": {"onClick": [[".", "Bell.Ring"]]},
       "Bell": {"word": "next"}}], "Bell": {"word": "yes"}})");
  const glm::vec2 middle(270, 480);
  for (const double before : {1.0, 0.1, 0.1}) Tap(middle, before);
  EXPECT_THAT(calls, ElementsAre("yes rings"));
  Tap(middle + glm::vec2(0, 100), 0.1);  // this quick tap isn't ignored, because it's at another place
  Tap(middle);
  EXPECT_THAT(calls, ElementsAre("yes rings", "next rings", "next rings"));
}

TEST_F(InputTest, ObjectIsReleasedWhereverTheFingerIsLifted) {
  SceneObject& scene = Build(R"({"Camera": {}, "children": [
      {"name": "a", "CircleCollider": {}, "Bell": {"word": "a"}},
      {"name": "b", "position": [1, 1], "BoxCollider": {}, "Bell": {"word": "b"}}]})");
  game->input.Press(1, {270, 480});
  game->input.Press(2, {366, 576});
  Frames(1);
  game->input.Move(1, {366, 576});
  game->input.Lift(1);
  Frames(1);
  EXPECT_THAT(calls, ElementsAre("a pressed", "b pressed", "a released"));
  scene.Child("b")->Get<Bell>()->SetEnabled(false);
  game->input.Lift(2);
  Frames(1);
  EXPECT_EQ(calls.size(), 3u);
}

TEST_F(InputTest, NewSceneAndPauseCancelTouchesAndKeys) {
  WriteContent("scenes/Next.json", "{}");
  game->input.Press(1, HERE);
  game->input.PressKey("N");
  EXPECT_EQ(Next(), "0 began");
  game->scenes.Load("Next");
  EXPECT_EQ(Next(), "0 canceled");
  EXPECT_FALSE(game->input.IsHeld("N"));
  game->input.Lift(1);
  EXPECT_EQ(Next(), "");
  game->input.Press(1, HERE);
  EXPECT_EQ(Next(), "0 began");
  game->Pause(true);
  EXPECT_EQ(Next(), "0 canceled");
}

}  // namespace
