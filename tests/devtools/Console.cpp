#include "devtools/Console.h"

#include "TestSong.h"
#include "devtools/DebugList.h"
#include "engine/files/Preferences.h"
#include "engine/touch/Input.h"
#include "gameplay/GameController.h"
#include "hud/HealthBar.h"
#include "stage/MapData.h"

namespace {

class ConsoleTest : public TestGame {
 protected:
  ConsoleTest() : TestGame(true) {
    settings.isDevelopment = true;
    Restart();
    OnLaunch(*game);
    Frames(1);
  }

  void Open() {
    game->input.PressKey("Left Ctrl"), game->input.PressKey("C"), Frames(1);
    game->input.LiftKey("Left Ctrl"), game->input.LiftKey("C"), Frames(1);
  }
  void Type(const std::string& text) { game->input.Type(text), Frames(2); }
  bool IsOpen() const { return game->world.Find<Console>()->panel->IsActive(); }
};

TEST_F(ConsoleTest, RunsTypedCommandsOnlyWhileItIsOpen) {
  Type("uw 4\n");
  EXPECT_FALSE(game->preferences.Has("current-week-unlock")) << "the console wasn't open";
  Open();
  Type("uw 3\n");
  Type("un 2\n");
  Type("uw\n");
  Type("uw 3.5\n");
  Type("uw three\n");
  Type("nonsense\n");
  EXPECT_EQ(game->preferences.GetInt("current-week-unlock"), 3);
  EXPECT_EQ(game->preferences.GetInt("current-week-unlock_"), 2);
  Type("kc 0\n");
  EXPECT_TRUE(HealthBar::notDie);
  Type("kc -1\n");
  EXPECT_FALSE(HealthBar::notDie);
  EXPECT_TRUE(IsOpen());
  Type("uw 9\x1b");
  EXPECT_FALSE(IsOpen());
  EXPECT_EQ(game->preferences.GetInt("current-week-unlock"), 3) << "Escape runs nothing";
}

class SwapTest : public SongTest {};

TEST_F(SwapTest, SwapCharacterSwapsTheSingersOfARunningSong) {
  const Ref<MapData> stage = GameController::THIS->mapData;
  const Ref<Character> player = stage->myPlayer;
  DebugList::SwapCharacter();
  EXPECT_EQ(stage->opPlayer, player);
  EXPECT_TRUE(LevelController::ins->isSwapCharacter);
  DebugList::SwapCharacter();
  EXPECT_EQ(stage->myPlayer, player);
  EXPECT_FALSE(LevelController::ins->isSwapCharacter);
}

}  // namespace
