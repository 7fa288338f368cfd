#include "engine/run/RescueScreen.h"

#include <gmock/gmock.h>

#include "TestGame.h"
#include "engine/scene/Scenes.h"
#include "engine/touch/Input.h"
#include "engine/ui/Find.h"

using testing::ElementsAre;
using testing::HasSubstr;

namespace {

class RescueScreenTest : public TestGame {
 protected:
  RescueScreenTest() {
    SceneObject& object = Build(R"({"name": "RescueScreen", "RescueScreen": {}})");
    object.KeepAcrossScenes();
    object.Get<RescueScreen>()->goHome = [this] { game->scenes.Load("Home"); };
    object.Get<RescueScreen>()->progress = [this] { return std::to_string(percent); };
  }
  void Load(const char* scene) {
    game->scenes.Load(scene);
    Frames(3);
  }
  void Tap(const char* what) {
    const SceneObject* button = FindVisible(what);
    ASSERT_TRUE(button) << what;
    game->input.Press(1, VisibleMiddle(*button));
    Wait(1.1);  // the finger stays down for a second
    game->input.Lift(1);
    Frames(4);
  }

  int percent = 0;
};

TEST_F(RescueScreenTest, AppearsWhenThePlayerHasNothingToPress) {
  WriteContent("scenes/Empty.json", R"({"Canvas": {}})");
  WriteContent("scenes/Home.json", R"({"Canvas": {}, "children": [{"name": "Start", "Image": {}, "Button": {}}]})");
  Load("Nowhere");
  Wait(4);
  EXPECT_THAT(TakeErrors(), ElementsAre("there is no scene \"Nowhere\"", HasSubstr("scenes/Nowhere")));
  Tap("GO HOME");
  EXPECT_EQ(game->scenes.Name(), "Home");
  Wait(30);
  EXPECT_FALSE(FindVisible("GO HOME")) << "the scene has a button";

  Load("Empty");
  for (; percent < 20; ++percent) Wait(1);
  Wait(10);
  EXPECT_FALSE(FindVisible("GO HOME")) << "the game has made progress until 10 seconds ago";
  Wait(15);
  EXPECT_THAT(TakeErrors(), ElementsAre(HasSubstr("nothing to press")));
  ++percent;
  Wait(1.1);
  EXPECT_FALSE(FindVisible("GO HOME")) << "the game makes progress again";
  Wait(15);
  EXPECT_THAT(TakeErrors(), ElementsAre(HasSubstr("nothing to press")));
  SceneObject& late = Build(R"({"Canvas": {}, "children": [{"name": "Pause", "Image": {}, "Button": {}}]})");
  Wait(1.1);
  EXPECT_FALSE(FindVisible("GO HOME")) << "a button has appeared";
  late.Destroy();
  Wait(15);
  EXPECT_THAT(TakeErrors(), ElementsAre(HasSubstr("nothing to press")));
  Tap("LEAVE");
  EXPECT_TRUE(game->IsQuitting());
}

}  // namespace
