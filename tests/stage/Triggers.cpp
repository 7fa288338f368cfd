#include "TestGame.h"
#include "stage/LogicTrigger.h"
#include "stage/TriggerLog.h"

namespace {

class TriggersTest : public TestGame {};

TEST_F(TriggersTest, LogicTriggerRunsItsCallbackLists) {
  SceneObject& scene = Build(R"({"TriggerLog": {}, "children": [{"name": "Logic", "LogicTrigger": {
      "OnTrigger": [["..", "TriggerLog.Say", "fired"], ["..", "TriggerLog.Trigger"]], "OnStart": [["..", "TriggerLog.Say", "start"]],
      "OnEnableEvent": [["..", "TriggerLog.Say", "on"]], "OnDisableEvent": [["..", "TriggerLog.Say", "off"]],
      "OnDestroyEvent": [["..", "TriggerLog.Say", "gone"]]}}]})");
  auto& logic = scene.Child("Logic")->Need<LogicTrigger>();
  Frames(1);
  logic.SetEnabled(false);
  logic.Trigger();
  logic.SetEnabled(true);
  Frames(1);
  logic.Object().DestroyNow();
  EXPECT_EQ(scene.Need<TriggerLog>().heard, "on start off fired .on off gone ");
}

TEST_F(TriggersTest, ColliderDetectorFiresAtEachContactWithListedId) {
  SceneObject& scene = Build(R"({"children": [
      {"name": "Boat", "CircleCollider": {}, "TriggerLog": {}, "ColliderDetector": {"myID": "boat", "otherIDs": ["buoy"], "triggers": ["."]}},
      {"name": "Buoy", "position": [9, 0], "CircleCollider": {}, "TriggerLog": {}, "ColliderDetector": {"myID": "buoy", "otherIDs": ["Boat"], "triggers": ["."]}},
      {"name": "Stone", "position": [9, 0], "CircleCollider": {}}]})");
  for (const float x : {0.0f, 9.0f, 0.0f}) {
    scene.Child("Buoy")->position.x = scene.Child("Stone")->position.x = x;
    Frames(5);
  }
  EXPECT_EQ(scene.Child("Boat")->Need<TriggerLog>().heard, "..");
  EXPECT_EQ(scene.Child("Buoy")->Need<TriggerLog>().heard, "")
      << "ids are case-sensitive: the buoy waits for \"Boat\", not \"boat\"";
}

}  // namespace
