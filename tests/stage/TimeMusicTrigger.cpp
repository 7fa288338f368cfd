#include "stage/TimeMusicTrigger.h"

#include "RunningSong.h"

namespace {

struct Chime : DoTrigger {
  int rung = 0;
  void Trigger() override { ++rung; }
  static void Describe(Type<Chime>& type) { type.Base<DoTrigger>(); }
};
REGISTER_TYPE(Chime);

class TimeMusicTriggerTest : public RunningSong {
 protected:
  SceneObject& Put(float time, int count = 0) {
    return Build(
        fmt::format(R"({{"TimeMusicTrigger": {{"timeTrigger": {}, "numTriggerRandom": {}, "listTrigger": ["0", "1", "2"]}},
        "children": [{{"name": "0", "Chime": {{}}}}, {{"name": "1", "Chime": {{}}}}, {{"name": "2", "Chime": {{}}}}]}})",
                    time, count));
  }
  static int Rung(const SceneObject& stage) {
    int rung = 0;
    for (const Chime* bell : stage.AllBelow<Chime>()) rung += bell->rung;
    return rung;
  }
  void MoveTo(float time) {
    clock->time = time;
    Frames(2);
  }
};

TEST_F(TimeMusicTriggerTest, TriggersFireOnceAfterTheirTime) {
  const SceneObject &all = Put(4), &two = Put(4, 2), &many = Put(4, 9), &negative = Put(4, -2);
  MoveTo(4);
  EXPECT_EQ(Rung(all), 0);
  MoveTo(4.01f);
  MoveTo(1);
  MoveTo(5);
  EXPECT_EQ(Rung(all), 3);
  EXPECT_EQ(Rung(two), 2);
  EXPECT_EQ(Rung(many), 3);
  EXPECT_EQ(Rung(negative), 3);
}

TEST_F(TimeMusicTriggerTest, SkippedTriggersNeverFire) {
  const SceneObject &behind = Put(4), &there = Put(6);
  for (TimeMusicTrigger* trigger : game->world.FindAll<TimeMusicTrigger>()) trigger->SkipAll(6);
  MoveTo(7);
  EXPECT_EQ(Rung(behind), 0);
  EXPECT_EQ(Rung(there), 3);
}

}  // namespace
