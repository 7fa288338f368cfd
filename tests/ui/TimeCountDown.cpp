#include "ui/TimeCountDown.h"

#include "TestGame.h"

namespace {

struct TimeCountDownTest : TestGame {
  TimeCountDownTest() : count(Build(R"({"name": "Left", "Text": {}, "TimeCountDown": {}})").Need<TimeCountDown>()) {
    Frames(1);
  }
  void Start(int seconds) {
    calls.clear();
    count.StartRun(seconds, [this](bool) { calls += "end"; }, [this](int second) { calls += std::to_string(second) + " "; });
  }
  std::string Text() const { return count.Object().Get<class Text>()->text; }

  TimeCountDown& count;
  std::string calls;
};

TEST_F(TimeCountDownTest, CountsRealSecondsWhileTheGameIsPaused) {
  game->clock.scale = 0;
  Start(3);
  EXPECT_EQ(Text(), "3");
  Wait(1.5);
  EXPECT_EQ(Text(), "2");
  Wait(3.5);
  EXPECT_EQ(calls, "2 1 0 end");
  EXPECT_EQ(Text(), "0");
}

TEST_F(TimeCountDownTest, MakesNoCallsAfterStop) {
  Start(3);
  Wait(1.5);
  count.Stop();
  Wait(5);
  EXPECT_EQ(calls, "2 ");
  EXPECT_EQ(Text(), "2");
}

TEST_F(TimeCountDownTest, HoldPausesTheCountdown) {
  Start(3);
  Wait(1.5);
  count.Hold(true);
  Wait(5);
  EXPECT_EQ(calls, "2 ");
  count.Hold(false);
  Wait(0.7);
  EXPECT_EQ(calls, "2 1 ");
}

TEST_F(TimeCountDownTest, CanBeRestartedByItsTickCallback) {
  count.StartRun(3, {}, [this, words = std::string("once more, from the beginning: ")](int) {
    Start(2);
    calls = words;
  });
  Wait(1.5);
  EXPECT_EQ(Text(), "2");
  Wait(4);
  EXPECT_EQ(calls, "once more, from the beginning: 1 0 end");
}

TEST_F(TimeCountDownTest, CanBeRestartedByItsEndCallback) {
  count.StartRun(0, [this](bool) { Start(2); });
  Wait(1.5);
  EXPECT_EQ(Text(), "2");
  Wait(4);
  EXPECT_EQ(calls, "1 0 end");
}

}  // namespace
