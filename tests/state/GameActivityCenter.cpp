#include "state/GameActivityCenter.h"

#include <gmock/gmock.h>

#include "TestGame.h"

using testing::ElementsAre;
using testing::HasSubstr;

namespace {

std::vector<std::string> handled;

struct TestHandler : Component, IActivityHandler {
  const std::string id = engine->random.Uuid();
  std::string name;
  std::function<void(IGameActivity&)> act;

  const std::string& Id() const override { return id; }
  void Handle(IGameActivity& activity) override {
    handled.push_back(name + " " + ClassName(activity));
    if (act) act(activity);
  }
};
struct ResultHandler : TestHandler {};
struct DerivedResultHandler : ResultHandler {};
HANDLES_ACTIVITIES(ResultHandler, FinishedGameActivity, ChallengeBrokenActivity);

class GameActivityCenterTest : public TestGame {
 protected:
  GameActivityCenterTest() { handled.clear(); }

  template <class T = ResultHandler>
  T& AddHandler(const std::string& name) {
    T& handler = Build("{}").Add<T>();
    handler.name = name;
    Center().Register(handler);
    return handler;
  }
  static GameActivityCenter& Center() { return *GameActivityCenter::Instance(); }
  template <class T>
  static void Push() {
    Center().PushActivity(std::make_shared<T>(std::make_shared<PlayResult>()));
  }
};

TEST_F(GameActivityCenterTest, EachHandlerGetsEachActivityOnceInOrder) {
  AddHandler("a");
  ResultHandler& b = AddHandler("b");
  Center().Register(b);
  AddHandler<DerivedResultHandler>("child");  // gets nothing: HANDLES_ACTIVITIES doesn't apply to derived classes
  const auto activity = std::make_shared<FinishedGameActivity>(std::make_shared<PlayResult>());
  Center().PushActivity(activity);
  Center().PushActivity(activity);
  Push<FinishedGameActivity>();
  EXPECT_TRUE(handled.empty());
  Frames(3);
  EXPECT_THAT(handled, ElementsAre("a FinishedGameActivity", "b FinishedGameActivity", "a FinishedGameActivity",
                                   "b FinishedGameActivity"));
}

TEST_F(GameActivityCenterTest, ActivitiesWaitForAHandlerExceptLostSongs) {
  struct HandlerOfNothing : TestHandler {};
  Push<FinishedGameActivity>();
  Push<GameOverActivity>();
  AddHandler<HandlerOfNothing>("none");
  Frames(2);
  AddHandler("late");
  Frames(2);
  EXPECT_THAT(handled, ElementsAre("late FinishedGameActivity"));
}

TEST_F(GameActivityCenterTest, FailingHandlerDoesNotStopTheOthers) {
  AddHandler("a").act = [](IGameActivity&) { throw std::runtime_error("no"); };
  AddHandler("b");
  Push<FinishedGameActivity>();
  Frames(3);
  EXPECT_THAT(handled, ElementsAre("a FinishedGameActivity", "b FinishedGameActivity"));
  EXPECT_THAT(TakeErrors(), ElementsAre(HasSubstr("no")));
}

TEST_F(GameActivityCenterTest, HandlersMayPushAndUnregisterDuringDelivery) {
  ResultHandler &a = AddHandler("a"), &b = AddHandler("b");
  const Ref<ResultHandler> c = AddHandler("c");
  a.act = [&](IGameActivity& activity) {
    if (dynamic_cast<FinishedGameActivity*>(&activity))
      Center().PushActivity(std::make_shared<ChallengeBrokenActivity>(nullptr, nullptr));
    Center().Unregister(b);
    if (c) c->Object().DestroyNow();
  };
  Push<FinishedGameActivity>();
  Frames(1);
  EXPECT_THAT(handled, ElementsAre("a FinishedGameActivity", "b FinishedGameActivity"));
  Frames(1);
  EXPECT_EQ(handled.back(), "a ChallengeBrokenActivity");
}

}  // namespace
