#include "scenes/ModeSelectController.h"

#include <gmock/gmock.h>

#include "SoundFiles.h"
#include "TestSession.h"
#include "audio/AudioManager2.h"
#include "engine/platform/Fakes.h"
#include "engine/scene/Scenes.h"
#include "engine/sound/Sound.h"
#include "online/NetworkConnectionStatus.h"
#include "scenes/SelectCharacterController.h"
#include "ui/SceneLoading.h"
#include "ui/ToastManager.h"

using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::Pair;

namespace {

// Tests the screen on which players choose a game mode, with only the elements that it needs. Week 1 has no songs.
class ModeSelectTest : public SessionTest {
 protected:
  ModeSelectTest() : SessionTest("a0 b0 c2 d3") {
    for (const char* scene : {"ModeSelect2", "Game", "LevelSelect2", "Home"})
      WriteContent(std::string("scenes/") + scene + ".json", "{}");
    WriteContent("resources/SceneLoadingCanvas.json", R"({"SceneLoading": {"bg": "Bg"}, "children": [{"name": "Bg"}]})");
    WriteContent("resources/AlphaLoadingCanvas.json", R"({"AlphaLoading": {}})");
    WriteContent("resources/AndroidAdsData.asset.json", R"({"AdsData": {"primary_reward_video_id": "reward"}})");
    WriteContent("resources/Toast.json", R"({"Toast": {}, "Text": {}})");
    WriteContent("resources/weekselect/Default.json", R"({"active": false, "WeekSelectItem": {"listTrack": ["1", "2"]},
        "children": [{"name": "1", "Text": {}}, {"name": "2", "Text": {}}]})");
    // The session has renumbered the weeks to close the gap at week 1. These tests need the gap, so this restores the
    // numbers of the catalogue.
    for (const SongPtr& song : Session().listSong) {
      song->week = song->authoredWeek.value_or(song->week);
      song->songName = song->id;
    }
    Session().gameMode = GameMode::StoryMode;
    Build(R"({"AdsManager": {}})");
    screen = &Build(R"({"GameStatic": {}, "ModeSelectController": {"selectMode": "Mode", "weekSelect": "Weeks"},
        "Canvas": {}, "ToastHolder": {}, "children": [
        {"name": "Mode", "SelectMode": {"listDifficultMode": ["Easy", "Normal", "Hard"]},
         "children": [{"name": "Easy"}, {"name": "Normal"}, {"name": "Hard"}]},
        {"name": "Weeks", "active": false, "WeekSelect": {"highScore": "Score", "currentWeek": "Title",
         "gLockWeek": "Lock", "gStartGame": "Start", "tWeekItemHolder": "Items", "onOpen": [["../Menu", "Hide"]]},
         "children": [{"name": "Score", "HighScore": {}, "Text": {}}, {"name": "Title", "Text": {}}, {"name": "Lock"},
                      {"name": "Start"}, {"name": "Items"}]},
        {"name": "Menu"}]})");
    Frames(3);
  }

  ModeSelectController& Modes() { return screen->Need<ModeSelectController>(); }
  WeekSelect& Weeks() { return *Modes().weekSelect; }
  void OpenWeeks(int unlocked) {
    LevelController::SetCurrentWeekUnlock(unlocked);
    Modes().OnClickStoryMode();
    Wait(0.5);
  }
  // Returns the week with its songs, like "S0 a b", and "locked" if it can't be started.
  std::string Shown() {
    std::string shown = Weeks().currentWeek->text;
    for (const Ref<WeekSelectItem>& item : Weeks().weekItems)
      if (item && item->Object().IsActive())
        for (const Ref<Text>& track : item->listTrack)
          if (track->Object().IsActive()) shown += " " + track->text;
    EXPECT_NE(Weeks().gLockWeek->IsActive(), Weeks().gStartGame->IsActive());
    return shown + (Weeks().gStartGame->IsActive() ? "" : " locked");
  }

  SceneObject* screen = nullptr;
};

TEST_F(ModeSelectTest, MenuIsVisibleUntilWeeksAreLoaded) {
  SceneObject& menu = *screen->Child("Menu");
  Modes().OnClickStoryMode();
  Frames(1);
  EXPECT_TRUE(menu.IsActive());
  EXPECT_FALSE(SceneLoading::Instance()->bg->IsActive());
  Wait(0.5);
  EXPECT_FALSE(menu.IsActive());
  Weeks().Object().Hide();
  menu.Show();
  Modes().OnClickStoryMode();
  Frames(1);
  EXPECT_FALSE(menu.IsActive()) << "the weeks are already loaded";
}

TEST_F(ModeSelectTest, PagingSkipsEmptyWeeksAndWrapsAround) {
  OpenWeeks(2);
  EXPECT_FALSE(SceneLoading::Instance()->bg->IsActive());
  const char* ROUND[] = {"S2 c", "S3 d locked", "S0 a b", "S2 c"};
  for (const char* expected : ROUND) {
    EXPECT_EQ(Shown(), expected);
    Weeks().NextWeek();
  }
  Weeks().PrevWeek();
  EXPECT_EQ(Shown(), "S2 c");
  Weeks().PrevWeek();
  Weeks().PrevWeek();
  EXPECT_EQ(Shown(), "S3 d locked");

  Session().GetSong("a")->hasNoteUpMode = false;
  Weeks().Object().Hide();
  Modes().OnClickStoryModeNoteUp();
  EXPECT_EQ(Shown(), "S0 b") << "songs without rising notes are left out";
}

TEST_F(ModeSelectTest, BannersForOtherGamesFollowLastWeek) {
  Weeks().bannerAds =
      Build(R"({"name": "Poster", "active": false, "BannerAds": {"text": "."}, "Text": {}})").Need<BannerAds>();
  OpenWeeks(0);
  BannerAds::listWeekBanner = {{.text = "Race them!", .week = "snails"}};
  Weeks().PrevWeek();
  EXPECT_EQ(Weeks().currentWeek->text, "SNAILS");
  EXPECT_EQ(Weeks().bannerAds->text->text, "Race them!");
  EXPECT_FALSE(Weeks().gStartGame->IsActive());
  Modes().OnClickStartStoryMode();
  Wait(1.5);
  EXPECT_EQ(game->scenes.Name(), "") << "a banner has no songs to play";
  Weeks().NextWeek();
  EXPECT_EQ(Shown(), "S0 a b");
  EXPECT_FALSE(Weeks().bannerAds->Object().IsActive());
}

TEST_F(ModeSelectTest, FinishedStoryOpensAtLastWeek) {
  OpenWeeks(9);
  EXPECT_EQ(Shown(), "S3 d");
}

TEST_F(ModeSelectTest, WeekStartsWithFirstSongAtChosenDifficulty) {
  OpenWeeks(2);
  Weeks().NextWeek();
  Modes().OnClickStartStoryMode();
  Wait(1.5);
  EXPECT_EQ(game->scenes.Name(), "") << "the week is locked";
  Weeks().PrevWeek();
  Modes().selectMode->NextMode();
  Modes().OnClickStartStoryMode();
  Modes().OnClickStartStoryMode();
  Modes().OnClickFreePlay();
  Wait(1.5);
  EXPECT_EQ(game->scenes.Name(), "Game");
  EXPECT_EQ(Session().GetCurrentSong()->id, "c");
  EXPECT_EQ(Session().gameDifficultMode, Difficulty::hard);
  EXPECT_FALSE(Session().IsTryWeek());
}

TEST_F(ModeSelectTest, WeekDoesNotStartWithoutRequiredNetwork) {
  WriteContent("resources/Servers.asset.json", R"({"Servers": {"checkNetworkURL": "https://any.test"}})");
  Build(R"({"NetworkConnectionStatus": {}})");
  NetworkConnectionStatus::isNeededToPlay = true;
  OpenWeeks(0);
  Modes().OnClickStartStoryMode();
  Wait(1.5);
  EXPECT_EQ(game->scenes.Name(), "");
  EXPECT_EQ(game->world.Find<Toast>()->Object().Get<Text>()->text, "Network is not available, please try again later!");
  dynamic_cast<FakeHttp&>(*game->platform.http).replies["https://any.test"] = {.status = 200};
  Modes().OnClickStartStoryMode();
  Wait(1.5);
  EXPECT_EQ(game->scenes.Name(), "Game");
}

TEST_F(ModeSelectTest, LockedWeekCanBePlayedAfterAd) {
  auto& ads = dynamic_cast<FakeAds&>(*game->platform.ads);
  OpenWeeks(2);
  Weeks().NextWeek();
  WriteSound(folder / "content/resources/Audio/week.wav", 9, [](double) { return 0.8; });
  AudioManager2::Instance()->PlayBGMusic("week");
  ads.mode = FakeAds::Mode::SKIP;
  Modes().OnClickTryWeekWithAds();
  Wait(1.5);
  EXPECT_EQ(game->scenes.Name(), "");
  EXPECT_GT(game->sound.Peak(), 0) << "the week's music goes on";
  ads.mode = FakeAds::Mode::COLLECT;
  Modes().OnClickTryWeekWithAds();
  Wait(1.5);
  EXPECT_EQ(game->scenes.Name(), "Game");
  EXPECT_EQ(Session().GetCurrentSong()->id, "d");
  EXPECT_TRUE(Session().IsTryWeek());
  EXPECT_THAT(dynamic_cast<FakeAnalytics&>(*game->platform.analytics).sent,
              Contains(Pair("design", Contains(Pair("id", "WeekSelect:TryWeek:3")))));
}

TEST_F(ModeSelectTest, DifficultySelectionWrapsAround) {
  SelectMode& mode = *Modes().selectMode;
  std::string round;
  for (int i = 0; i < 4; ++i, mode.NextMode())
    for (const Ref<SceneObject>& label : mode.listDifficultMode)
      if (label->IsActive()) round += label->name + " ";
  EXPECT_EQ(round, "Normal Hard Easy Normal ");
  mode.PreviousMode();
  mode.PreviousMode();
  mode.PreviousMode();
  EXPECT_EQ(mode.currentDifficultMode, Difficulty::hard);
}

// If a mode's scene is missing, players can still choose another mode.
TEST_F(ModeSelectTest, MissingModeSceneReturnsToMenu) {
  Modes().OnClickFreePlaySkipball();
  Wait(1.5);
  EXPECT_THAT(TakeErrors(), Contains(HasSubstr("LevelSelectSkipball")));
  EXPECT_FALSE(SceneLoading::Instance()->bg->IsActive());
  Modes().OnClickFreePlay();
  Wait(1.5);
  EXPECT_EQ(game->scenes.Name(), "LevelSelect2");
}

TEST_F(ModeSelectTest, MissingSongSceneReturnsToMenu) {
  Modes().OnClickStoryModeNoteUp();
  Wait(0.5);
  Modes().OnClickStartStoryMode();
  Wait(1.5);
  EXPECT_THAT(TakeErrors(), Contains(HasSubstr("GameDownToUp")));
  EXPECT_FALSE(SceneLoading::Instance()->bg->IsActive());
  Modes().OnClickHome();
  Wait(1.5);
  EXPECT_EQ(game->scenes.Name(), "Home");
}

TEST_F(ModeSelectTest, FailedPackDownloadShowsMessageAfterReload) {
  WriteContent("scenes/ModeSelect2.json",
               R"({"ModeSelectController": {"selectMode": "."}, "SelectMode": {}, "ToastHolder": {},
                                              "Canvas": {}})");
  game->scenes.Load("ModeSelect2");
  Frames(3);
  Session().listSong.front()->isIncludeInBuild = false;
  game->world.Find<SelectMode>()->NextMode();
  game->world.Find<ModeSelectController>()->OnClickStartStoryMode();
  Wait(2);
  EXPECT_THAT(TakeErrors(), ElementsAre(HasSubstr("Couldn't load pack w0")));
  EXPECT_EQ(game->world.Find<Toast>()->Object().Get<Text>()->text, "Load asset fail, please try again!");
  EXPECT_EQ(game->world.Find<SelectMode>()->currentDifficultMode, Difficulty::hard) << "the player's choice is kept";
  EXPECT_FALSE(SceneLoading::Instance()->bg->IsActive());
}

TEST_F(ModeSelectTest, LeavingCharacterTestRestoresStoryMode) {
  Session().songDataCharacterTest = game->resources.Make<SongData>();
  Session().characterConfig = game->resources.Make<CharacterConfig>();
  auto& selection = Build(R"({"SelectCharacterController": {}})").Need<SelectCharacterController>();
  Frames(1);
  EXPECT_EQ(Session().gameMode, GameMode::CharacterTest);
  Session().currentWeek = 2;
  selection.OnBackButtonClick();
  Wait(1.5);
  EXPECT_EQ(game->scenes.Name(), "ModeSelect2");
  EXPECT_EQ(Session().gameMode, GameMode::StoryMode);
  EXPECT_EQ(Session().currentWeek, 0);
}

}  // namespace
