#include "ads/AdUnlock.h"

#include "TestSong.h"
#include "engine/platform/Fakes.h"
#include "gameplay/stagecraft/AnimationTool.h"
#include "state/GameStatic.h"

namespace {

using AdUnlockTest = SongTest;

TEST_F(AdUnlockTest, WatchedAdUnlocksSongEvenIfScreenIsGone) {
  dynamic_cast<FakeAds&>(*game->platform.ads).mode = FakeAds::Mode::COLLECT;
  ASSERT_FALSE(GameStatic::isSongUnlock("low-tide"));
  SceneObject& panel = Build(R"({"name": "Panel", "AnimationTool": {}})");
  bool isPlayed = false;
  WatchAdForSong(panel.Need<AnimationTool>(), LevelController::ins->GetCurrentSong(), [&isPlayed] { isPlayed = true; });
  panel.DestroyNow();
  Wait(1);
  EXPECT_TRUE(GameStatic::isSongUnlock("low-tide"));
  EXPECT_FALSE(isPlayed);
}

}  // namespace
