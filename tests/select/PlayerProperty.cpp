#include "select/PlayerProperty.h"

#include "../gameplay/StageFixture.h"
#include "engine/files/Preferences.h"

namespace {

class PlayerPropertyTest : public StageTest {
 protected:
  static std::string HeldBy(const Character& singer) {
    const auto* hand = singer.Object().GetBelow<PlayerProperty>();
    return hand && !hand->Object().Children().empty() ? hand->Object().Children().back()->name : "nothing";
  }
};

TEST_F(PlayerPropertyTest, OnlyPlayersSingerHoldsTheItem) {
  game->preferences.SetText("InUseWeapon", "umbrella");
  // The stage is created with another singer. The crab then replaces that singer, and must get the umbrella.
  game->preferences.SetText("InUseCharacter", "crab");
  game->preferences.SetText("OP-InUseCharacter", "otter");
  Begin();
  Frames(2);
  EXPECT_EQ(HeldBy(*stage->myPlayer), "umbrella");
  EXPECT_EQ(HeldBy(*stage->opPlayer), "nothing");
  stage->SwapCharacter();
  Frames(2);
  EXPECT_EQ(HeldBy(*stage->myPlayer), "umbrella");
  EXPECT_EQ(HeldBy(*stage->opPlayer), "nothing");
}

TEST_F(PlayerPropertyTest, ItemIsHeldOnStageThatChangesScenery) {
  game->preferences.SetText("InUseWeapon", "umbrella");
  Begin("salt-and-ice");
  Frames(2);
  ASSERT_EQ(stage->myPlayer->Object().Parent()->name, "Morning");
  EXPECT_EQ(HeldBy(*stage->myPlayer), "umbrella");
}

}  // namespace
