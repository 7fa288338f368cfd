#include "engine/motion/Tween.h"

#include <gmock/gmock.h>

#include "TestGame.h"
#include "engine/draw/Drawable.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/Graphic.h"

using testing::ElementsAre;
using testing::FloatNear;

namespace {

struct Paint : Drawable {
  Color color;
  void OnDraw(DrawList&, const glm::mat4&) override {}
  static void Describe(Type<Paint>& type) { type.Field("color", &Paint::color); }
};
REGISTER_TYPE(Paint);

struct TweenLog : Component {
  std::vector<std::string> calls;
  void OnEnded() { calls.push_back("ended"); }
  Routine WaitFor(Tween tween) {
    co_await Finished(tween);
    calls.push_back("finished");
  }
  static void Describe(Type<TweenLog>&) {}
};
REGISTER_TYPE(TweenLog);

class TweenTest : public TestGame {
 protected:
  SceneObject& object = Build(R"({"name": "Boat", "TweenLog": {}, "Paint": {}})");
  TweenLog& log = object.Need<TweenLog>();
  std::vector<std::string>& calls = log.calls;

  std::function<void()> Record(std::string word) {
    return [this, word] { calls.push_back(word); };
  }
};

TEST_F(TweenTest, StartValueIsReadAfterTheDelay) {
  TweenX(object, 10, 1).SetDelay(0.5f).SetEase(Ease::LINEAR).OnEnd(&log, &TweenLog::OnEnded);
  Wait(0.4);
  object.position.x = 6;
  Wait(0.6);
  EXPECT_NEAR(object.position.x, 8, 0.1);
  Wait(0.55);
  EXPECT_EQ(object.position.x, 10);
  EXPECT_THAT(calls, ElementsAre("ended"));
}

TEST_F(TweenTest, ZeroSecondTweenSetsItsValueAtOnceAndEndsNextFrame) {
  TweenY(object, -10, 0).OnEnd(&log, &TweenLog::OnEnded);
  TweenY(object, 3, 0.5f);
  EXPECT_EQ(object.position.y, -10);
  EXPECT_TRUE(calls.empty());
  Frames(1);
  EXPECT_EQ(calls.size(), 1u);
  EXPECT_NEAR(object.position.y, -10, 1);
  Wait(0.6);
  EXPECT_EQ(object.position.y, 3);
}

TEST_F(TweenTest, ZeroSecondStepWaitsForItsTurnInASequence) {
  Sequence(object).Wait(0.5f).Append(TweenX(object, 5, 0));
  Wait(0.4);
  EXPECT_EQ(object.position.x, 0);
  Wait(0.2);
  EXPECT_EQ(object.position.x, 5);
}

TEST_F(TweenTest, NewestTweenOfAValueWinsEvenIfItEndsFirst) {
  TweenAlpha(object, 0.8f, 2);
  TweenX(object, 7, 2);
  Wait(0.2);
  TweenAlpha(object, 0, 0.3f);
  Wait(1);
  EXPECT_EQ(object.Need<Paint>().color.a, 0);
  Wait(1);
  EXPECT_EQ(object.Need<Paint>().color.a, 0);
  EXPECT_EQ(object.position.x, 7);
}

TEST_F(TweenTest, NewerTweenAlsoOverridesStepsOfSequences) {
  SceneObject& owner = engine->world.Adopt(std::make_unique<SceneObject>());
  Sequence(owner).Wait(0.1f).Append(TweenX(object, 5, 2));
  Wait(0.3);
  TweenX(object, -3, 0.2f);
  Wait(1);
  EXPECT_EQ(object.position.x, -3);
}

TEST_F(TweenTest, ZeroSecondTweenDoesNotStopARunningOne) {
  TweenAlpha(object, 0, 0);
  TweenAlpha(object, 1, 0.3f);
  Frames(2);
  TweenAlpha(object, 0, 0);
  Wait(0.4);
  EXPECT_EQ(object.Need<Paint>().color.a, 1);
}

TEST_F(TweenTest, SequenceStepsRunInOrderInEachRepetition) {
  std::vector<float> atTheEnd;
  Sequence(object)
      .Append(TweenX(object, 4, 0.2f))
      .Join(TweenScale(object, 2, 0.1f))
      .Wait(0.1f)
      .Append(TweenX(object, 1, 0.2f))
      .Then([&] { atTheEnd.push_back(object.position.x); })
      .SetRepeat(3)
      .OnEnd(&log, &TweenLog::OnEnded);
  Wait(0.1);
  EXPECT_GT(object.position.x, 2);
  EXPECT_NEAR(object.scale.x, 2, 0.1);
  Wait(0.15);
  EXPECT_EQ(object.position.x, 4);
  Wait(0.3);
  EXPECT_NEAR(object.position.x, 1.75, 0.3) << "the second time begins at 0 again";
  EXPECT_TRUE(calls.empty());
  Wait(1);
  EXPECT_THAT(atTheEnd, ElementsAre(1, 1, 1));
  EXPECT_THAT(calls, ElementsAre("ended"));
}

TEST_F(TweenTest, SlowFrameSkipsNoCallbackOfASequence) {
  Sequence(object).Then(Record("a")).Wait(0.05f).Then(Record("b")).Wait(0.05f).SetRepeat(Tween::FOREVER);
  Frames(1);
  game->RunFrame(0.26);
  EXPECT_THAT(calls, ElementsAre("a", "b", "a", "b", "a", "b"));
}

TEST_F(TweenTest, ShakesAndPunchesReturnToTheOriginalPlace) {
  object.rotation.z = 12.3f;
  object.position = {1.1f, 2.2f, 3.3f};
  Shake(object, ShakenProperty::ROTATION, 0.5f, {0, 0, 70}).SetDelay(0.1f);
  Punch(object, ShakenProperty::SCALE, 0.1f, glm::vec3(0.5f), 2);
  Shake(object, ShakenProperty::POSITION, 5, {1, 1, 0});
  Wait(0.05);
  EXPECT_GT(object.scale.x, 1.2f);
  Wait(0.1);
  EXPECT_NE(object.rotation.z, 12.3f);
  Shake(object, ShakenProperty::ROTATION, 0.5f, {0, 0, 70});
  Wait(0.2);
  KillTweens(object);
  EXPECT_EQ(object.rotation, glm::vec3(0, 0, 12.3f)) << "also after a second shake and a kill";
  EXPECT_EQ(object.position, glm::vec3(1.1f, 2.2f, 3.3f));
  EXPECT_EQ(object.scale, glm::vec3(1));
}

TEST_F(TweenTest, ShakeDoesNotStopATweenOfThePosition) {
  TweenX(object, 8, 0.5f);
  Shake(object, ShakenProperty::POSITION, 1, {0.5f, 0.5f, 0});
  Wait(1.1);
  EXPECT_EQ(object.position, glm::vec3(8, 0, 0));
}

TEST_F(TweenTest, KillTweensFindsTargetOrIdAndSkipsOnEnd) {
  SceneObject& other = Build("{}");
  TweenX(object, 1, 1).OnEnd(&log, Record("x"));
  TweenY(other, 1, 1).SetId(object).OnEnd(&log, Record("y"));
  TweenX(other, 1, 1).OnEnd(&log, Record("other"));
  Wait(0.5);
  KillTweens(object);
  const float x = object.position.x;
  EXPECT_FALSE(HasTweens(object));
  EXPECT_TRUE(HasTweens(other));
  Wait(1);
  EXPECT_EQ(object.position.x, x);
  EXPECT_THAT(calls, ElementsAre("other"));
}

TEST_F(TweenTest, CompleteTweensEndsTweensAndKillsEndlessOnes) {
  TweenX(object, 1, 5).OnEnd(&log, Record("typed"));
  Sequence(object).Then(Record("blip")).Wait(0.1f).SetRepeat(Tween::FOREVER);
  Frames(1);
  CompleteTweens(object);
  EXPECT_EQ(object.position.x, 1);
  EXPECT_FALSE(HasTweens(object));
  Wait(1);
  EXPECT_THAT(calls, ElementsAre("blip", "typed"));
}

TEST_F(TweenTest, TweenRunsWhileHiddenAndEndsWithItsTarget) {
  SceneObject& other = Build("{}");
  TweenX(object, 1, 0.5f);
  TweenX(other, 1, 0.5f).OnEnd(&log, Record("target"));
  Sequence(object).Append(TweenY(other, 1, 0.5f)).Then(Record("sequence"));
  object.Hide();
  Wait(0.1);
  other.DestroyNow();
  Wait(0.5);
  EXPECT_EQ(object.position.x, 1);
  EXPECT_THAT(calls, ElementsAre("sequence"));

  SceneObject& last = Build("{}");
  TweenX(last, 1, 0.1f).OnEnd(&log, Record("receiver"));
  object.DestroyNow();
  Wait(0.2);
  EXPECT_EQ(last.position.x, 1);
}

TEST_F(TweenTest, ErrorInACallbackEndsOnlyItsTween) {
  TweenFloat(log, [] { return 0.0f; }, [](float) { throw std::runtime_error("no wind"); }, 1, 1);
  TweenX(object, 1, 0.1f).OnEnd(&log, [] { throw std::runtime_error("no harbour"); });
  TweenY(object, 1, 0.2f);
  Wait(0.3);
  EXPECT_EQ(object.position.y, 1);
  EXPECT_THAT(TakeErrors(),
              ElementsAre("Boat (TweenLog): a tween failed: no wind", "Boat (TweenLog): a tween failed: no harbour"));
}

TEST_F(TweenTest, RotationTakesTheShortestWayOrTheGivenAngle) {
  object.rotation.z = 350;
  TweenRotation(object, {0, 0, 10}, 1).SetEase(Ease::LINEAR);
  Wait(0.5);
  EXPECT_NEAR(object.rotation.z, 360, 1);
  KillTweens(object);
  object.rotation.z = 0;
  TweenRotationBy(object, {0, 0, 360}, 1).SetEase(Ease::LINEAR).SetRepeat(1000);
  Wait(2.25);
  EXPECT_NEAR(object.rotation.z, 90, 7);
}

TEST_F(TweenTest, TweenFillChangesImagesAndSliders) {
  SceneObject& canvas = Build(R"({"Canvas": {}, "children": [{"name": "Health", "Slider": {"fill": "Fill"}, "Image": {},
      "children": [{"name": "Fill", "Image": {"fill": "left"}}]}, {"name": "Time", "Image": {"fill": "clockwise"}}]})");
  TweenFill(*canvas.Child("Health"), 0.5f, 0.2f);
  TweenFill(*canvas.Child("Time"), 0.25f, 0.2f);
  Wait(0.3);
  EXPECT_EQ(canvas.Child("Health/Fill")->Need<Image>().amount, 0.5f);
  EXPECT_EQ(canvas.Child("Time")->Need<Image>().amount, 0.25f);
}

TEST_F(TweenTest, OnlyRealTimeTweensRunAtTimeScaleZero) {
  game->clock.scale = 0;
  TweenX(object, 1, 0.5f);
  TweenY(object, 1, 0.5f).SetRealTime();
  Wait(0.6);
  EXPECT_EQ(object.position.x, 0);
  EXPECT_EQ(object.position.y, 1);
}

// Slides in when its scene begins.
struct Curtain : Component {
  void OnStart() override { TweenX(Object(), 1, 0.3f); }
  static void Describe(Type<Curtain>&) {}
};
REGISTER_TYPE(Curtain);

TEST_F(TweenTest, SceneLoadingTimeDoesNotAdvanceItsTweens) {
  WriteContent("scenes/Stage.json", R"({"Curtain": {}})");
  game->scenes.Load("Stage");
  Frames(1);
  game->RunFrame(0.3);
  EXPECT_LT(game->world.FindObject("Stage")->position.x, 0.2f);
}

TEST_F(TweenTest, RoutineCanWaitForATween) {
  log.Run(log.WaitFor(TweenX(object, 1, 0.3f)));
  Wait(0.25);
  EXPECT_TRUE(calls.empty());
  Wait(0.1);
  EXPECT_THAT(calls, ElementsAre("finished"));
}

TEST(Ease, AllCurvesGoFromZeroToOneWithoutAJump) {
  for (int ease = 0; ease <= static_cast<int>(Ease::IN_OUT_BOUNCE); ++ease) {
    EXPECT_THAT(ApplyEase(static_cast<Ease>(ease), 0), FloatNear(0, 1e-5f)) << ease;
    EXPECT_THAT(ApplyEase(static_cast<Ease>(ease), 1), FloatNear(1, 1e-5f)) << ease;
    const float beforeHalf = ApplyEase(static_cast<Ease>(ease), 0.4999f),
                afterHalf = ApplyEase(static_cast<Ease>(ease), 0.5001f);
    EXPECT_NEAR(beforeHalf, afterHalf, 0.01f) << ease << " has no jump in the middle";
  }
}

}  // namespace
