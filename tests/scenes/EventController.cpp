#include "scenes/EventController.h"

#include <gmock/gmock.h>

#include "TestSession.h"
#include "engine/files/Preferences.h"
#include "engine/scene/Scenes.h"

using testing::ElementsAre;

namespace {

// Tests the screen that lists the weeks of an event and their rewards. Only the first two weeks have a reward.
class EventControllerTest : public SessionTest {
 protected:
  EventControllerTest() {
    for (const char* scene : {"Fair", "ModeSelect2", "Game"}) WriteContent(std::string("scenes/") + scene + ".json", "{}");
    WriteContent("resources/SceneLoadingCanvas.json", R"({"SceneLoading": {"bg": "Bg"}, "children": [{"name": "Bg"}]})");
    WriteContent("resources/AndroidAdsData.asset.json", R"({"AdsData": {}})");
    Build(R"({"AdsManager": {}})");
  }

  void WriteEvent(const std::string& songs, const std::string& settings) {
    WriteCatalogue("Fair", songs,
                   R"(, "eventData": {"eventId": "Fair", "eventName": "Fair", "listWeekSetting": [)" + settings +
                       R"(], "listEventReward": [{"weekIndex": 0, "rewardType": "GirlFriend", "rewardId": "squid"},
                                          {"weekIndex": 0, "rewardType": "ArrowTheme", "rewardId": "stars"},
                                          {"weekIndex": 1, "rewardId": "newt"}]})");
  }

  EventController& Open() {
    SceneObject& scene = Build(R"({"EventController": {"tListHolder": "Rows", "gWeekItem": "Week", "gRewardItem": "Reward",
        "txtName": "Name", "btnNext": "Next", "btnQuit": "Quit", "gRewardReceive": "Panel", "scrollbar": "Rows",
        "places": [[0, 0, 1], [0, 1, 1], [0, 2, 1], [0, 3, 1], [0, 4, 1]]},
        "Canvas": {}, "children": [
        {"name": "Songs", "LevelController": {"eventSongData": "Fair"}}, {"name": "Name", "Text": {}},
        {"name": "Next", "Button": {}}, {"name": "Quit", "Button": {}}, {"name": "Rows", "ScrollView": {"content": "."}},
        {"name": "Week", "active": false, "WeekEventItem": {"txtName": "Name", "txtHardMode": "Mode", "gGlow": "Now", "gFinished": "Done"},
         "children": [{"name": "Name", "Text": {}}, {"name": "Mode", "Text": {}}, {"name": "Now"}, {"name": "Done"}]},
        {"name": "Icon", "active": false, "Image": {}, "Text": {}},
        {"name": "Reward", "active": false, "WeekEventItem": {"type": "reward", "gGlow": "Now", "gFinished": "Done", "tRewardHolder": "Icons",
         "gRewardItemTemplate": "../Icon"}, "children": [{"name": "Icons"}, {"name": "Now"}, {"name": "Done"}]},
        {"name": "Panel", "active": false, "WeekEventItem": {"type": "reward", "tRewardHolder": "Icons", "gRewardItemTemplate": "../Icon"},
         "children": [{"name": "Icons"}]}]})");
    Frames(2);
    return scene.Need<EventController>();
  }

  int Stored(const std::string& key) { return game->preferences.GetInt(key); }

  // Returns a letter for each row: n if it is marked as the current one, d if it is marked as done, otherwise -. The letter
  // is a capital if the row can be tapped.
  static std::string Marks(const EventController& screen) {
    std::string marks;
    for (const auto& row : screen.tListHolder->Children()) {
      const char mark = row->Child("Now")->IsActive() ? 'n' : row->Child("Done")->IsActive() ? 'd' : '-';
      marks += row->Get<Button>() ? static_cast<char>(std::toupper(mark)) : mark;
    }
    return marks;
  }
};

const char* const THREE_WEEKS =
    R"({"index": 0, "weekName": "One", "hardMode": "easy"}, {"index": 1, "hardMode": "hard"}, {"index": 2})";

TEST_F(EventControllerTest, RowsShowPlayersProgressInEvent) {
  WriteEvent("x0 y1 z2", THREE_WEEKS);
  const struct {
    int unlocked;
    // claimed: the weeks whose reward the player has collected; marks: the expected result of Marks()
    const char *claimed, *marks;
    // Place of each row on the screen. The row of the current week has place 0. If the player hasn't collected the previous
    // week's reward yet, the row of the previous week has place 0 instead.
    float places[5];
  } CASES[] = {{0, "", "n----", {0, 1, 2, 3, 4}},  {1, "", "dNn--", {0, 1, 2, 3, 4}},   {1, "0", "ddn--", {3, 4, 0, 1, 2}},
               {2, "0", "dddNn", {3, 4, 0, 1, 2}}, {2, "01", "ddddn", {1, 2, 3, 4, 0}}, {3, "01", "ddddd", {0, 1, 2, 3, 4}},
               {0, "0", "nd---", {0, 1, 2, 3, 4}}};
  for (const auto& [unlocked, claimed, marks, places] : CASES) {
    game->preferences.SetInt("Faircurrent-week-unlock", unlocked);
    for (const int week : {0, 1})
      game->preferences.SetInt("Fair_reward_" + std::to_string(week),
                               std::string(claimed).find(std::to_string(week)) != std::string::npos);
    EventController& screen = Open();
    EXPECT_EQ(Marks(screen), marks) << unlocked << " " << claimed;
    for (size_t row = 0; row < 5; ++row)
      EXPECT_EQ(screen.tListHolder->Children()[row]->position.y, places[row]) << unlocked << " " << claimed << " " << row;
    screen.Object().DestroyNow();
  }
}

TEST_F(EventControllerTest, RewardIsGivenOnceBeforeNextWeek) {
  WriteEvent("x0 y1 z2", THREE_WEEKS);
  game->preferences.SetInt("Faircurrent-week-unlock", 1);
  EventController& screen = Open();
  for (int tap = 0; tap < 5; ++tap) screen.PlayEventWeek();
  screen.ReceiveReward(Session().eventSongData->eventData.GetWeekReward(0), 0);
  EXPECT_EQ(Stored("GF-UnlockCharactersquid"), 1);
  EXPECT_EQ(Stored("NOTE-UnlockCharacterstars"), 1);
  EXPECT_EQ(Stored("UnlockCharacternewt"), 0);
  EXPECT_EQ(screen.gRewardReceive->tRewardHolder->Children().size(), 2u);
  EXPECT_TRUE(screen.gRewardReceive->Object().IsActive());
  Wait(5);
  EXPECT_EQ(game->scenes.Name(), "Fair");
}

TEST_F(EventControllerTest, EventRestartsAfterLastWeek) {
  WriteEvent("x0", R"({"index": 0, "hardMode": "hard"})");  // an event with only one week, so its list of weeks can't scroll
  game->preferences.SetInt("Faircurrent-week-unlock", 1);
  game->preferences.SetInt("Fair_reward_0", 1);
  EventController& screen = Open();
  screen.PlayEventWeek();
  EXPECT_EQ(Stored("Faircurrent-week-unlock"), 0);
  Wait(3);
  EXPECT_EQ(game->scenes.Name(), "Game");
  EXPECT_EQ(Session().GetCurrentSong()->id, "x");
  EXPECT_EQ(Session().gameDifficultMode, Difficulty::hard);
}

TEST_F(EventControllerTest, LeavingEventRestoresDifficultyOfStory) {
  WriteEvent("x0", R"({"index": 0, "hardMode": "hard"})");
  Session().gameMode = GameMode::StoryMode;
  Session().gameDifficultMode = Difficulty::easy;
  Open().Object().DestroyNow();
  Session().gameDifficultMode = Difficulty::hard;  // simulates a song of the event, which sets its own difficulty
  EventController& screen = Open();
  screen.QuitEvent();
  EXPECT_EQ(Session().gameDifficultMode, Difficulty::easy);
  EXPECT_EQ(Session().gameMode, GameMode::StoryMode);
  EXPECT_EQ(Session().eventId, "");
  Wait(3);
  EXPECT_EQ(game->scenes.Name(), "ModeSelect2");
}

TEST_F(EventControllerTest, MissingEventLeadsBackToModeSelection) {
  Build(R"({"EventController": {}})");
  Wait(3);
  EXPECT_THAT(TakeErrors(), ElementsAre("Event data null error"));
  EXPECT_EQ(game->scenes.Name(), "ModeSelect2");
}

}  // namespace
