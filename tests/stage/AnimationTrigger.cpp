#include "stage/AnimationTrigger.h"

#include <gmock/gmock.h>

#include "TestGame.h"
#include "ui/SettingController.h"

namespace {

class AnimationTriggerTest : public TestGame {
 protected:
  AnimationTriggerTest() {
    WriteContent("resources/lamp.anim.json", R"({"parameters": {"flashRed": "trigger", "FlashRed": "trigger"},
        "start": "Dark", "states": {"Dark": {"length": 0.5}, "Bright": {"length": 0.5}},
        "transitions": [{"to": "Bright", "when": "flashRed"}, {"to": "Bright", "when": "FlashRed"}]})");
  }
};

TEST_F(AnimationTriggerTest, FlashTriggersAreIgnoredIfFlashesAreOff) {
  struct Case {
    const char* trigger;
    bool isAllowed;
    const char* state;
  };
  for (const Case& now : {Case{"flashRed", true, "Bright"}, Case{"flashRed", false, "Dark"},
                          Case{"FlashRed", false, "Bright"}, Case{"dance", true, "Dark"}}) {
    SCOPED_TRACE(now.trigger);
    SettingController::isFlashLightEnable = now.isAllowed;
    SceneObject& lamp = Build(R"({"Animator": {"controller": "lamp"}, "AnimationTick": {"animators": ["."]}})");
    lamp.Need<AnimationTick>().triggerName = now.trigger;
    Frames(1);
    lamp.Need<IBeatTickReceiver>().Tick(120);
    Frames(2);
    EXPECT_EQ(lamp.Need<Animator>().State(), now.state);
  }
  EXPECT_THAT(TakeErrors(), testing::ElementsAre("Object (AnimationTick): no animator has the trigger \"dance\""));
}

TEST_F(AnimationTriggerTest, TriggerWorksWhenShownTogetherWithItsAnimator) {
  SceneObject& lamp = Build(R"({"LogicTrigger": {"OnEnableEvent": [[".", "AnimationTrigger.Trigger"]]},
      "AnimationTrigger": {"animators": ["Bulb"], "triggerName": "FlashRed"},
      "children": [{"name": "Bulb", "Animator": {"controller": "lamp"}}]})");
  for (int time = 0; time < 2; ++time) {
    Frames(1);
    EXPECT_EQ(lamp.GetBelow<Animator>()->State(), "Bright");
    lamp.Hide();
    lamp.Show();
  }
}

TEST_F(AnimationTriggerTest, RandomClipTriggerStartsGivenNumberOfAnimators) {
  for (const auto& [wanted, started] : {std::pair{0, 5}, {-1, 5}, {2, 2}, {7, 5}}) {
    SCOPED_TRACE(wanted);
    SceneObject& group = Build(R"({"AnimationClipTrigger": {"animations": ["0", "1", "2", "3", "4"]}, "children": [
        {"name": "0", "Animator": {"controller": "lamp"}}, {"name": "1", "Animator": {"controller": "lamp"}},
        {"name": "2", "Animator": {"controller": "lamp"}}, {"name": "3", "Animator": {"controller": "lamp"}},
        {"name": "4", "Animator": {"controller": "lamp"}}]})");
    auto& trigger = group.Need<AnimationClipTrigger>();
    trigger.numAnimationRandom = wanted;
    for (Animator* animator : group.AllBelow<Animator>()) animator->Play("Bright");
    trigger.Trigger();
    int count = 0;
    for (Animator* animator : group.AllBelow<Animator>()) count += animator->State() == "Dark" ? 1 : 0;
    EXPECT_EQ(count, started);
  }
}

}  // namespace
