#include "state/GameActivityCenter.h"

#include <gmock/gmock.h>

#include "TestGame.h"

using testing::ElementsAre;
using testing::HasSubstr;

namespace {

std::vector<std::string> heard;

struct Listener : Component, IActivityHandler {
  const std::string id = engine->random.Uuid();
  std::string word;
  std::function<void(IGameActivity&)> act;

  const std::string& Id() const override { return id; }
  void Handle(IGameActivity& activity) override {
    heard.push_back(word + " " + ClassName(activity));
    if (act) act(activity);
  }
};
struct ResultListener : Listener {};
struct ChildOfResultListener : ResultListener {};
HANDLES_ACTIVITIES(ResultListener, FinishedGameActivity, ChallengeBrokenActivity);

class GameActivityCenterTest : public TestGame {
 protected:
  GameActivityCenterTest() { heard.clear(); }

  template <class T = ResultListener>
  T& Listen(const std::string& word) {
    T& listener = Build("{}").Add<T>();
    listener.word = word;
    Center().Register(listener);
    return listener;
  }
  static GameActivityCenter& Center() { return *GameActivityCenter::Instance(); }
  template <class T>
  static void Push() {
    Center().PushActivity(std::make_shared<T>(std::make_shared<PlayResult>()));
  }
};

TEST_F(GameActivityCenterTest, EverybodyWhoWantsAnActivityHearsItOnceInOrder) {
  Listen("a");
  ResultListener& b = Listen("b");
  Center().Register(b);
  Listen<ChildOfResultListener>("child");  // gets no events, because it doesn't inherit its parent's subscriptions
  const auto activity = std::make_shared<FinishedGameActivity>(std::make_shared<PlayResult>());
  Center().PushActivity(activity);
  Center().PushActivity(activity);
  Push<FinishedGameActivity>();
  EXPECT_TRUE(heard.empty());
  Frames(3);
  EXPECT_THAT(heard, ElementsAre("a FinishedGameActivity", "b FinishedGameActivity", "a FinishedGameActivity",
                                 "b FinishedGameActivity"));
}

TEST_F(GameActivityCenterTest, WhatNobodyWantsYetWaitsUnlessItIsALostSong) {
  struct Deaf : Listener {};
  Push<FinishedGameActivity>();
  Push<GameOverActivity>();
  Listen<Deaf>("deaf");
  Frames(2);
  Listen("late");
  Frames(2);
  EXPECT_THAT(heard, ElementsAre("late FinishedGameActivity"));
}

TEST_F(GameActivityCenterTest, AFailingHandlerHurtsNobodyAndNothingHappensTwice) {
  Listen("a").act = [](IGameActivity&) { throw std::runtime_error("no"); };
  Listen("b");
  Push<FinishedGameActivity>();
  Frames(3);
  EXPECT_THAT(heard, ElementsAre("a FinishedGameActivity", "b FinishedGameActivity"));
  EXPECT_THAT(TakeErrors(), ElementsAre(HasSubstr("no")));
}

TEST_F(GameActivityCenterTest, HandlersMayPushLeaveAndDieWhileTheyAreAsked) {
  ResultListener &a = Listen("a"), &b = Listen("b");
  const Ref<ResultListener> c = Listen("c");
  a.act = [&](IGameActivity& activity) {
    if (dynamic_cast<FinishedGameActivity*>(&activity))
      Center().PushActivity(std::make_shared<ChallengeBrokenActivity>(nullptr, nullptr));
    Center().Unregister(b);
    if (c) c->Object().DestroyNow();
  };
  Push<FinishedGameActivity>();
  Frames(1);
  EXPECT_THAT(heard, ElementsAre("a FinishedGameActivity", "b FinishedGameActivity"));
  Frames(1);
  EXPECT_EQ(heard.back(), "a ChallengeBrokenActivity");
}

}  // namespace
