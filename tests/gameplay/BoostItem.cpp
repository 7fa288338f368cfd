#include "gameplay/BoostItem.h"

#include <gmock/gmock.h>

#include "TestGame.h"
#include "engine/platform/Fakes.h"
#include "engine/ui/Controls.h"
#include "scenes/OnLaunch.h"

using testing::Contains;
using testing::Pair;
using testing::StartsWith;

namespace {

class BoostItemTest : public TestGame {
 protected:
  BoostItemTest() : TestGame(true) {
    OnLaunch(*game);
    Frames(10);
  }

  // Presses a button that starts an advertisement, and lets the advertisement end with `outcome`.
  void Press(Button& button, FakeAds::Mode outcome) {
    for (AdNetwork* network : {game->platform.ads.get(), game->platform.otherAds.get()})
      dynamic_cast<FakeAds&>(*network).mode = outcome;
    button.Click();
    Wait(2);
  }
};

TEST_F(BoostItemTest, WatchedAdActivatesBoostAndSkippedAdKeepsIt) {
  SceneObject& screen = Build(R"({"Canvas": {}, "children": [{"name": "Boost", "Image": {}, "Button": {},
      "BoostItem": {"boostType": "SpeedDown", "gInUse": "Mark", "txtInfo": "Factor"},
      "children": [{"name": "Mark"}, {"name": "Factor", "Text": {}}]}]})");
  Frames(1);
  auto& button = screen.Child("Boost")->Need<Button>();
  const SceneObject& mark = *screen.Child("Boost/Mark");
  EXPECT_EQ(screen.Child("Boost/Factor")->Need<Text>().text, "x0.8");
  EXPECT_FALSE(mark.IsActive());
  Press(button, FakeAds::Mode::SKIP);
  EXPECT_FALSE(mark.IsActive() || ActiveBoosts::isSpeedDownActive);
  Press(button, FakeAds::Mode::COLLECT);
  EXPECT_TRUE(mark.IsActive() && ActiveBoosts::isSpeedDownActive);
  Press(button, FakeAds::Mode::SKIP);
  EXPECT_TRUE(mark.IsActive() && ActiveBoosts::isSpeedDownActive);
  ActiveBoosts::isSpeedUpActive = true;
  EXPECT_FLOAT_EQ(ActiveBoosts::GetSpeedFactor(), 1.6f);
}

// While one thumb presses the button of a boost, the other may press a button that opens another screen. The boost's button
// is destroyed with the old screen, but the player must still get the boost.
TEST_F(BoostItemTest, PlayerGetsBoostEvenIfItsButtonIsDestroyed) {
  SceneObject& boost = Build(R"({"Image": {}, "Button": {}, "BoostItem": {"boostType": "GhostTap"}})");
  Frames(1);
  dynamic_cast<FakeAds&>(*game->platform.ads).mode = FakeAds::Mode::COLLECT;
  boost.Need<Button>().Click();
  boost.DestroyNow();
  Wait(1);
  EXPECT_TRUE(ActiveBoosts::isGhostTapActive);
  EXPECT_THAT(dynamic_cast<FakeAnalytics&>(*game->platform.analytics).sent,
              Contains(Pair("design", Contains(Pair("id", StartsWith("BoostItem:GhostTap:"))))));
}

}  // namespace
