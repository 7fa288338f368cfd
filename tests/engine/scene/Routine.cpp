#include "engine/scene/Routine.h"

#include <gmock/gmock.h>

#include <algorithm>

#include "TestGame.h"
#include "engine/scene/InBackground.h"

using testing::ElementsAre;

namespace {

struct Storyteller : Component {
  std::vector<std::string> told;
  bool goesOn = false;
  int shared = 0;

  Routine Story(std::string who) {
    told.push_back(who + " begins");
    co_await Seconds(1);
    told.push_back(who + " waited");
    co_await Until([this] { return goesOn; });
    told.push_back(who + " ends");
  }
  Routine Outer() {
    co_await Story("inner");
    told.push_back("outer goes on");
  }
  Routine HidesItself() {
    co_await NextFrame();
    Object().Hide();
    told.push_back("still here");
    co_await NextFrame();
    told.push_back("never said");
  }
  Routine Fails() {
    co_await NextFrame();
    throw std::runtime_error("lost the thread");
  }
  Routine FailsInAWait() {
    co_await NextFrame();
    co_await Until([asked = 0]() mutable { return ++asked > 1 ? throw std::runtime_error("no such word") : false; });
  }
  Routine Catches(Routine failing) {
    try {
      co_await std::move(failing);
    } catch (const std::exception& error) {
      told.push_back(error.what());
    }
  }
  Routine CountStars(std::string sky) {
    const auto count = co_await InBackground([&] { return std::ranges::count(sky, '*'); });
    told.push_back(std::to_string(count));
  }
  static void Describe(Type<Storyteller>&) {}
};
REGISTER_TYPE(Storyteller);

class RoutineTest : public TestGame {
 protected:
  Storyteller& teller = Build(R"({"name": "Hall", "Storyteller": {}})").Need<Storyteller>();
};

TEST_F(RoutineTest, RunsToItsFirstWaitAtOnceAndWaitsInGameTime) {
  const RunningRoutine story = teller.Run(teller.Story("a"));
  EXPECT_THAT(teller.told, ElementsAre("a begins"));
  game->clock.scale = 0;
  Wait(2);
  EXPECT_EQ(teller.told.size(), 1u);
  game->clock.scale = 1;
  Wait(1.1);
  EXPECT_THAT(teller.told, ElementsAre("a begins", "a waited"));
  teller.goesOn = true;
  Frames(1);
  EXPECT_FALSE(story.IsRunning());
}

TEST_F(RoutineTest, AwaitingRoutineContinuesAfterTheAwaitedOne) {
  teller.goesOn = true;
  teller.Run(teller.Outer());
  Wait(1.1);
  EXPECT_THAT(teller.told, ElementsAre("inner begins", "inner waited", "inner ends", "outer goes on"));
}

TEST_F(RoutineTest, HidingTheObjectStopsItsRoutinesForGood) {
  teller.Run(teller.HidesItself());
  teller.Run(teller.Story("a"));
  Frames(2);
  teller.Object().Show();
  teller.goesOn = true;
  Wait(2);
  EXPECT_THAT(teller.told, ElementsAre("a begins", "still here"));
  EXPECT_EQ(game->routines.Count(), 0u);
}

// The variables of a routine may still need its component in their destructors. So they must be destroyed before it.
TEST_F(RoutineTest, IsDestroyedBeforeItsComponent) {
  struct Host : Component {
    struct Busy {
      explicit Busy(Host& host) : host(host) { host.name = "busy with a long and winding story"; }
      ~Busy() { host.name += " no more"; }
      Host& host;
    };
    std::string name;
    Routine Work() {
      const Busy busy(*this);
      for (;;) co_await NextFrame();
    }
    static void Describe(Type<Host>&) {}
  };
  for (const bool isEnabled : {true, false}) {
    auto& host = Build("{}").Add<Host>();
    host.SetEnabled(isEnabled);
    host.Run(host.Work());
    host.Object().Destroy();
    Frames(2);
    EXPECT_EQ(game->routines.Count(), 0u);
  }
}

TEST_F(RoutineTest, CanBeStoppedByItsHandle) {
  RunningRoutine story = teller.Run(teller.Story("a"));
  story.Stop();
  Wait(2);
  EXPECT_THAT(teller.told, ElementsAre("a begins"));
}

// Background work uses the routine's variables. So these must exist until it has finished, even if the routine is stopped.
TEST_F(RoutineTest, StoppedRoutineWaitsForItsBackgroundWork) {
  teller.Run(teller.CountStars(std::string(20'000'000, '*'))).Stop();
  teller.Run(teller.CountStars("* ** *"));
  while (teller.told.empty()) Frames(1);
  EXPECT_THAT(teller.told, ElementsAre("4"));
}

TEST_F(RoutineTest, ErrorsGoToTheAwaitingRoutineOrTheLog) {
  teller.Run(teller.Catches(teller.Fails()));
  teller.Run(teller.Catches(teller.FailsInAWait()));
  teller.Run(teller.Fails());
  Frames(3);
  EXPECT_THAT(teller.told, ElementsAre("lost the thread", "no such word"));
  EXPECT_THAT(TakeErrors(), ElementsAre("Hall (Storyteller): lost the thread"));
}

}  // namespace
