#include "audio/BPMTick.h"

#include <gmock/gmock.h>

#include "TestGame.h"
#include "audio/IBeatTickReceiver.h"

using testing::ElementsAre;

namespace {

struct TickCounter : Component, IBeatTickReceiver {
  int beats = 0;
  void Tick(int bpm) override { beats += bpm == 120 ? 1 : 1000; }
  static void Describe(Type<TickCounter>&) {}
};
REGISTER_TYPE(TickCounter);

class BPMTickTest : public TestGame {};

TEST_F(BPMTickTest, BeatIsRaisedInFirstFrameAfterItIsDue) {
  BPMTick& clock = Build(R"({"BPMTick": {"bpm": 120}})").Need<BPMTick>();
  std::vector<int> beats;
  int frame = 0;
  clock.onTick.Add(&clock, [&](int bpm) { beats.push_back(bpm * 1000 + frame); });
  for (const double length : {0.25, 0.25, 0.125, 0.25, 0.25, 0.3, 0.3, 0.3}) {
    ++frame;
    game->RunFrame(length);
  }
  // Tempo (120) and frame of each beat. The second beat is due exactly at the end of frame 2, so it is raised in frame 3.
  EXPECT_THAT(beats, ElementsAre(120001, 120003, 120005, 120007, 120008));
  clock.bpm = 0;
  Wait(1);
  EXPECT_EQ(beats.size(), 5u);
}

TEST_F(BPMTickTest, ListedObjectsTickUntilTheyAreDestroyed) {
  BPMTick& clock =
      Build(
          R"({"children": [{"name": "counter", "TickCounter": {}}], "BPMTick": {"bpm": 120, "listTick": ["counter", "."]}})")
          .Need<BPMTick>();
  TickCounter& first = clock.Object().Child("counter")->Need<TickCounter>();
  Wait(0.9);
  EXPECT_EQ(first.beats, 2);
  SceneObject& late = Build(R"({"TickCounter": {}})");
  clock.listTick.push_back(late);
  first.Object().Destroy();
  Wait(1);
  EXPECT_EQ(late.Need<TickCounter>().beats, 2);
}

}  // namespace
