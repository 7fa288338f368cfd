#include "core/DelayedCall.h"

#include <gtest/gtest.h>

#include "TestGame.h"
#include "core/CommonUtils.h"
#include "engine/scene/Scenes.h"

namespace {

class DelayedCallTest : public TestGame {
 protected:
  struct Owner : Component {};
  std::function<void()> Count() {
    return [this] { ++calls; };
  }
  int calls = 0;
};

TEST_F(DelayedCallTest, RunsAfterGameTimeUnlessItsOwnerIsHidden) {
  Owner &owner = Build("{}").Add<Owner>(), &gone = Build("{}").Add<Owner>();
  for (Owner* one : {&owner, &gone}) one->Run(DelayedCall::Create(0.5f, Count()));
  owner.Run(DelayedCall::Create(0, nullptr));
  EXPECT_EQ(calls, 0);
  game->clock.scale = 0;
  owner.Run(CommonUtils::InvokeNextFrame(Count()));
  Wait(1);
  EXPECT_EQ(calls, 1);
  game->clock.scale = 1;
  gone.Object().Hide();
  Wait(0.6);
  EXPECT_EQ(calls, 2);
}

TEST_F(DelayedCallTest, RoutineFunctionSurvivesSceneChanges) {
  WriteContent("scenes/Next.json", "{}");
  RoutineFunction::Instance()->PlayAfterTime(0.5f, Count());
  game->scenes.Load("Next");
  Wait(0.6);
  EXPECT_EQ(calls, 1);
}

}  // namespace
