#include "TestGame.h"
#include "stage/Gong.h"
#include "stage/LogicTrigger.h"

namespace {

class TriggersTest : public TestGame {};

TEST_F(TriggersTest, ALogicTriggerTellsOfItsOwnLife) {
  SceneObject& scene = Build(R"({"Gong": {}, "children": [{"name": "Logic", "LogicTrigger": {
      "OnTrigger": [["..", "Gong.Say", "fired"], ["..", "Gong.Trigger"]], "OnStart": [["..", "Gong.Say", "start"]],
      "OnEnableEvent": [["..", "Gong.Say", "on"]], "OnDisableEvent": [["..", "Gong.Say", "off"]],
      "OnDestroyEvent": [["..", "Gong.Say", "gone"]]}}]})");
  auto& logic = scene.Child("Logic")->Need<LogicTrigger>();
  Frames(1);
  logic.SetEnabled(false);
  logic.Trigger();
  logic.SetEnabled(true);
  Frames(1);
  logic.Object().DestroyNow();
  EXPECT_EQ(scene.Need<Gong>().heard, "on start off fired .on off gone ");
}

TEST_F(TriggersTest, ADetectorFiresForThoseItWaitsForAndEachTimeTheyCome) {
  SceneObject& scene = Build(R"({"children": [
      {"name": "Boat", "CircleCollider": {}, "Gong": {}, "ColliderDetector": {"myID": "boat", "otherIDs": ["buoy"], "triggers": ["."]}},
      {"name": "Buoy", "position": [9, 0], "CircleCollider": {}, "Gong": {}, "ColliderDetector": {"myID": "buoy", "otherIDs": ["Boat"], "triggers": ["."]}},
      {"name": "Stone", "position": [9, 0], "CircleCollider": {}}]})");
  for (const float x : {0.0f, 9.0f, 0.0f}) {
    scene.Child("Buoy")->position.x = scene.Child("Stone")->position.x = x;
    Frames(5);
  }
  EXPECT_EQ(scene.Child("Boat")->Need<Gong>().heard, "..");
  EXPECT_EQ(scene.Child("Buoy")->Need<Gong>().heard, "") << "its boat has a capital letter";
}

}  // namespace
