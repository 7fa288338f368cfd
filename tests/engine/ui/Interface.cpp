#include "TestGame.h"
#include "engine/draw/Screen.h"
#include "engine/touch/Input.h"
#include "engine/ui/Controls.h"
#include "engine/ui/Find.h"

namespace {

// Tests the scene Interface.json, which has every kind of element, and saves a picture of it in build/pictures to look at.
class InterfaceTest : public TestGame {
 protected:
  InterfaceTest() : TestGame(true) {}
};

TEST_F(InterfaceTest, AllKindsOfElementsWorkOnOneScreen) {
  std::ifstream file("tests/engine/ui/Interface.json");
  SceneObject& scene = Build(std::string(std::istreambuf_iterator<char>(file), {}));
  Frames(3);
  const auto tap = [&](const std::string& what) {
    const SceneObject* found = FindVisible(what);
    ASSERT_TRUE(found) << what;
    game->input.Press(1, VisibleMiddle(*found));
    game->input.Lift(1);
    Frames(2);
  };
  tap("Sound");
  EXPECT_FALSE(scene.Child("Canvas/Right/Sound")->Get<CheckBox>()->isOn);
  tap("Volume");
  EXPECT_NEAR(scene.Child("Canvas/Right/Volume")->Get<Slider>()->value, 0.5, 0.01);
  EXPECT_EQ(FindVisible("Jelly Waltz"), nullptr);
  scene.Child("Canvas/Songs")->Get<ScrollView>()->SetPosition({0, 0});
  EXPECT_EQ(FindVisible("Jelly Waltz"), scene.Child("Canvas/Songs/List/Five"));
  EXPECT_TRUE(game->screen.SaveScreenshot("build/pictures/Interface.png"));
}

}  // namespace
