#include "gameplay/stagecraft/PlayerHealth2.h"
#include "stage/GameCounter.h"
#include "stage/PropsFixture.h"
#include "stage/TriggerLog.h"

namespace {

class CountersTest : public StageObjectTest {
 protected:
  static std::string Take(SceneObject& object) { return std::exchange(object.Need<TriggerLog>().heard, ""); }
};

TEST_F(CountersTest, CounterFiresFirstRangeThatContainsCount) {
  SceneObject& scene =
      Build(R"({"Text": {}, "GameCounter": {"counterText": ".", "prefixCounterText": "x", "offsetCountDisplay": 1,
      "listEvents": [{"countMin": 3, "countMax": 5, "trigger": "First"}, {"countMin": 5, "countMax": 9, "trigger": "Second"}, {"countMin": 0, "countMax": 0}]},
      "children": [{"name": "First", "TriggerLog": {}}, {"name": "Second", "TriggerLog": {}}]})");
  auto& counter = scene.Need<GameCounter>();
  struct {
    float delta;
    const char *first, *second, *shown;
  } cases[] = {{2.5f, "", "", "x3.5"}, {0.5f, ".", "", "x4"}, {0, ".", "", "x4"},
               {2, ".", "", "x6"},     {1, "", ".", "x7"},    {-6, "", "", "x1"}};
  for (const auto& [delta, first, second, shown] : cases) {
    counter.Count(delta);
    EXPECT_EQ(Take(*scene.Child("First")), first) << shown;
    EXPECT_EQ(Take(*scene.Child("Second")), second) << shown;
    EXPECT_EQ(scene.Need<Text>().text, shown);
  }
  counter.SetCount(4);
  EXPECT_EQ(Take(*scene.Child("First")), "");
}

TEST_F(CountersTest, SecondHealthFiresTriggersAndEndsSong) {
  SceneObject& scene = Build(R"({"Text": {}, "PlayerHealth2": {"txtCurrentHealth": ".", "listHealthChangeTrigger": [
      {"minHealth": 0, "maxHealth": 5, "animationTrigger": "Low"}, {"minHealth": 15, "maxHealth": 20, "animationTrigger": "High"}]},
      "children": [{"name": "Low", "TriggerLog": {}}, {"name": "High", "TriggerLog": {}}]})");
  Frames(1);
  PlayerHealth2& health = *PlayerHealth2::ins;
  const auto state = [&] {
    return fmt::format("{}{} low{} high{} lost{}", health.currentHealth, scene.Need<Text>().text, Take(*scene.Child("Low")),
                       Take(*scene.Child("High")), std::exchange(lost, 0));
  };
  EXPECT_EQ(state(), "2019 low high. lost0");
  health.Change(-1);
  EXPECT_EQ(state(), "1918 low high. lost0");
  health.Change(-12);
  EXPECT_EQ(state(), "76 low high lost0");
  health.Change(-2147483647);
  EXPECT_EQ(state(), "0-1 low. high lost1");
  MusicController::ins->isSongRunning = false;
  health.Change(5);
  health.SetHP(9);
  EXPECT_EQ(state(), "0-1 low high lost0");
  health.RecoverFull();
  EXPECT_EQ(state(), "2019 low high. lost0");
  MusicController::ins->isSongRunning = true;
  health.SetHP(25);
  EXPECT_EQ(state(), "2019 low high. lost0");
}

}  // namespace
