#include "scenes/ModeLocker.h"

#include "TestSession.h"
#include "engine/files/Preferences.h"
#include "engine/platform/Fakes.h"
#include "engine/ui/Controls.h"
#include "tuning/GameConstants.h"

namespace {

class ModeLockerTest : public SessionTest {
 protected:
  // Builds the button of a game mode with this kind of lock, presses it, and returns the message that it shows.
  std::string Press(const std::string& locker, int unlockedWeek, const std::function<void()>& before = [] {}) {
    LevelController::SetCurrentWeekUnlock(unlockedWeek);
    SceneObject& screen = Build(R"({"GameStatic": {}, "Canvas": {}, "children": [
        {"name": "Warning", "active": false, "SomethingWentWrong": {"txtContent": "."}, "Text": {"text": "open"}},
        {"name": "Mode", "Button": {"onClick": [["../Warning", "Show"]]}, "ButtonController": {},
         "children": [{"name": "Lock"}], ")" +
                                locker + R"(": {"lockIcon": "Lock", "modeWarning": "/Warning"}}]})");
    Frames(1);
    auto& button = screen.Child("Mode")->Need<Button>();
    before();
    auto& haptics = dynamic_cast<FakeHaptics&>(*game->platform.haptics);
    haptics.played.clear();
    button.Click();
    EXPECT_EQ(haptics.played.size(), 1u) << "each tap is confirmed, also on a locked mode";
    const std::string text = screen.Child("Warning")->Need<Text>().text;
    const bool isLocked = screen.Child("Mode/Lock")->IsActive();
    EXPECT_EQ(text == "open", !isLocked);
    EXPECT_EQ(button.colors.normal == Color::WHITE, !isLocked);
    screen.DestroyNow();
    return text.substr(0, text.find('\n'));
  }
};

TEST_F(ModeLockerTest, ModesUnlockWithStoryProgress) {
  const struct {
    const char* locker;
    int unlockedWeek;
    const char* says;
  } CASES[] = {
      {"CharacterTestModeLocker", 0, "open"},
      {"ChallengeModeLocker", 0, "Clear S0 in STORY MODE to unlock."},
      {"ChallengeModeLocker", 1, "open"},
      // This story only has weeks 0 to 2. A mode that would open after a later week opens after the last one.
      {"NodeUpModeLocker", 2, "Clear S2 in STORY MODE to unlock."},
      {"ShottingGameModeLocker", 2, "Clear S2 in STORY MODE to unlock."},
      {"ShottingGameModeLocker", 3, "open"},
  };
  for (const auto& expected : CASES)
    EXPECT_EQ(Press(expected.locker, expected.unlockedWeek), expected.says) << expected.locker;
}

TEST_F(ModeLockerTest, WeekWithoutStorySongsLocksNoMode) {
  for (const int index : {2, 3}) Session().songData->listSong[index]->isFreePlayOnly = true;
  Session().SetGameMode(GameMode::StoryMode);
  GameConstants::TWO_BOPPEL_MODE_UNLOCK_WEEK = 1;
  EXPECT_EQ(Press("TwoBoppelModeLocker", 1), "open");
}

// The button must appear when the first remote values arrive, even if the screen is already open.
TEST_F(ModeLockerTest, ModeButtonAppearsWhenRemoteValueEnablesIt) {
  WriteContent("remote-values.json", R"({"OTWOBP": 1, "OSKIPBALL": 0})");
  Restart();
  Build(R"({"RemoteConfig": {}})");
  game->preferences.SetText("OTWOBP", "0");
  SceneObject& duel = Build(R"({"ObjectEnableController": {"name": "TWO_BOPPEL_MODE"}})");
  SceneObject& hopping = Build(R"({"ObjectEnableController": {"name": "SKIPBALL_MODE"}})");
  SceneObject& other = Build(R"({"ObjectEnableController": {"name": "CHALLENGE_MODE"}})");
  engine->world.RunStarts();
  EXPECT_FALSE(duel.IsActive());
  Frames(3);
  EXPECT_TRUE(duel.IsActive());
  EXPECT_FALSE(hopping.IsActive());
  EXPECT_TRUE(other.IsActive()) << "buttons without a remote value are shown";
}

TEST_F(ModeLockerTest, LockKeepsItsMessageWhenUnlockWeekChanges) {
  EXPECT_EQ(Press("ChallengeModeLocker", 0, [] { GameConstants::CHALLENGE_MODE_UNLOCK_WEEK = -1; }),
            "Clear S0 in STORY MODE to unlock.");
}

}  // namespace
