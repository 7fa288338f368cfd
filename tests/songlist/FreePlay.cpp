#include <gmock/gmock.h>

#include "TestGame.h"
#include "audio/AudioManager2.h"
#include "core/StringUtils.h"
#include "devtools/DebugList.h"
#include "engine/draw/Screen.h"
#include "engine/files/Preferences.h"
#include "engine/platform/Fakes.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/Canvases.h"
#include "engine/ui/Find.h"
#include "scenes/OnLaunch.h"
#include "songlist/FreePlayController.h"
#include "songlist/FreePlayTabHeaderController.h"
#include "songlist/SongUI.h"
#include "state/GameStatic.h"
#include "state/LevelController.h"
#include "state/SongPrice.h"
#include "tuning/GameConstants.h"
#include "ui/ToastManager.h"

using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::Pair;

namespace {

// Tests the real song list with a catalogue of 40 songs, ten in each week. Only the songs "Low Tide" and "Foghorn" can be
// played. The other songs are called "Số 2" to "Số 39".
class FreePlayTest : public TestGame {
 protected:
  FreePlayTest() : TestGame(true) {
    OnLaunch(*game);
    Frames(2);
    SongData& catalogue = *Session().songData;
    catalogue.ResetSongList();
    catalogue.AddSong("Low Tide", "", "PIER", "low-tide");
    catalogue.AddSong("Foghorn", "", "PIER", "foghorn");
    for (int i = 2; i < 40; ++i)
      catalogue.AddSong("Số " + std::to_string(i), "", i < 10 ? "PIER" : "SỐ MARKET", "s" + std::to_string(i));
    for (int i = 0; i < 40; ++i) catalogue.listSong[static_cast<size_t>(i)]->week = i / 10;
    catalogue.listNewSongsID = {"s30", "unknown", "s3"};
    Session().PrepareListSong();
    Ads().mode = FakeAds::Mode::COLLECT;
  }

  void Open(const char* list = "LevelSelect2") {
    game->scenes.Load(list);
    Frames(4);
  }
  static LevelController& Session() { return *LevelController::ins; }
  FakeAds& Ads() { return dynamic_cast<FakeAds&>(*game->platform.ads); }
  ListSongController& List() { return *game->world.Find<ListSongController>(); }
  std::string Toast() {
    const auto* toast = game->world.Find<::Toast>();
    return toast ? toast->Object().GetBelow<Text>()->text : "";
  }
  SongUI& Row(const std::string& song) {
    for (SongUI* row : List().scroller->content->AllBelow<SongUI>())
      if (row->song->id == song) return *row;
    throw std::runtime_error("no row shows " + song);
  }
  std::string Rows() {
    std::vector<std::string> ids;
    for (const SongPtr& song : List().listSongs) ids.push_back(song ? song->id : "|");
    if (ids.size() > 5) ids.resize(5);
    return StringUtils::Join(ids, " ");
  }
};

TEST_F(FreePlayTest, TabsAndSearchShowTheirSongs) {
  for (const char* song : {"low-tide", "foghorn", "s2"}) GameStatic::setSongStatus(song, 1);
  for (const char* song : {"s12", "s3"}) GameStatic::setFavoriteSong(song, true);
  Open();
  using Controller = ListSongController;
  for (const int tab : {Controller::SEARCH_SONGS, Controller::WEEK_SONGS}) {
    game->world.Find<FreePlayController>()->selectListSong(tab);
    EXPECT_EQ(Rows(), "low-tide foghorn s2 | s3") << tab << " needs a text or a week, so the list stays";
  }
  const struct {
    int tab;
    const char *search, *rows;
  } CASES[] = {{Controller::ALL_SONGS, "", "low-tide foghorn s2 | s3"},
               {Controller::NEWS_SONGS, "", "s30 s3"},
               {Controller::FAVOURITE_SONGS, "", "s3 s12"},
               {Controller::SEARCH_SONGS, "SO 3", "s3 s30 s31 s32 s33"},
               {Controller::SEARCH_SONGS, "market", "s10 s11 s12 s13 s14"},
               {Controller::SEARCH_SONGS, "nothing", ""},
               {Controller::SEARCH_SONGS, "", "s3 s12"}};
  for (const auto& [tab, search, rows] : CASES) {
    List().searchInputField->text = search;
    List().loadListSong(tab, true);
    EXPECT_EQ(Rows(), rows) << tab << " " << search;
    EXPECT_EQ(List().informText->IsActive(), !*rows) << search;
  }
  List().LoadListSongWeek(2);
  EXPECT_EQ(Rows(), "s20 s21 s22 s23 s24");
  List().loadListSong(Controller::ALL_SONGS, true);
  Frames(1);
  EXPECT_FALSE(Row("s2").unlockButton->IsActive());
  EXPECT_TRUE(Row("s3").unlockButton->IsActive());
}

TEST_F(FreePlayTest, TabsBelongToModeOfList) {
  Session().listSong[35]->isFreePlayOnly = true;
  for (const SongPtr& song : Session().GetWeekSong(2)) song->week = 3;
  Session().UpdateListSong();
  Open();
  EXPECT_EQ(Session().gameMode, GameMode::FreePlay);
  std::vector<std::pair<std::string, int>> tabs;
  for (const Ref<TabHeader>& tab : game->world.Find<FreePlayTabHeaderController>()->tabHeaders)
    tabs.emplace_back(tab->text->text, dynamic_cast<FreePlayTabHeader&>(*tab).week);
  EXPECT_THAT(tabs,
              ElementsAre(Pair("ALL", -1), Pair("NEW", -1), Pair("PIER", 0), Pair("SỐ MARKET", 1), Pair("SỐ MARKET", 3)))
      << "all, new, and the weeks that have songs";
  EXPECT_THAT(List().listSongs, Contains(Session().GetSong("s35")));
}

TEST_F(FreePlayTest, ListOpensAtFirstLockedSongOrLastPosition) {
  const struct {
    int unlocked, first;
  } CASES[] = {{0, 0}, {3, 0}, {4, 1}, {20, 17}, {40, 0}};
  int unlocked = 0;
  Open();
  for (const auto& [count, first] : CASES) {
    for (; unlocked < count; ++unlocked)
      GameStatic::setSongStatus(Session().songData->listSong[static_cast<size_t>(unlocked)]->id, 1);
    List().loadListSong(ListSongController::ALL_SONGS, true);
    EXPECT_EQ(List().scroller->FirstVisible(), first) << count;
  }
  List().scroller->JumpTo(11);
  Session().SetGameMode(GameMode::FreePlayNoteUp);  // simulates a return from a song with rising notes
  for (int visit = 0; visit < 3; ++visit) Open();
  EXPECT_EQ(List().scroller->FirstVisible(), 11);
  List().loadListSong(ListSongController::NEWS_SONGS, true);
  Open();
  EXPECT_EQ(List().scroller->FirstVisible(), 11);
  game->preferences.SetInt("recent_add_new_songs", 1);
  Open();
  EXPECT_EQ(List().scroller->FirstVisible(), 0);
  EXPECT_EQ(Toast(), "New songs update!!!");
}

TEST_F(FreePlayTest, AdPaysForPressedSongInItsMode) {
  const struct {
    GameMode mode;
    const char *key, *event;
  } CASES[] = {{GameMode::FreePlay, "foghorn", "FreePlay:WatchAds:foghorn"},
               {GameMode::TwoBoppel, "foghorn-2boppel", "TwoBoppelFreePlay:WatchAds:foghorn"},
               {GameMode::FreePlayShottingGame, "shotting-foghorn", "ShottingGameFreePlay:WatchAds:foghorn"},
               {GameMode::SkipballFreePlay, "-2boppelfoghorn", "SkipballFreePlay:WatchAds:foghorn"}};
  GameStatic::setTotalNumberSongUnlock(1);  // after the first unlocked song, each further one costs three advertisements
  for (const auto& [mode, key, event] : CASES) {
    Open();
    Session().SetGameMode(mode);
    List().reload();
    List().scroller->JumpTo(0);
    Frames(1);
    Row("foghorn").viewAdsToUnlock();
    List().scroller->JumpTo(30);  // before the advertisement ends, the row is reused for another song
    Wait(0.5);
    EXPECT_EQ(GameStatic::getNumberAdsOfSong(key), 1) << key;
    EXPECT_FALSE(GameStatic::isSongUnlock(key));
    EXPECT_THAT(dynamic_cast<FakeAnalytics&>(*game->platform.analytics).sent,
                Contains(Pair("design", Contains(Pair("id", event)))));
  }
}

TEST_F(FreePlayTest, SkippedOrFailedAdDoesNotCount) {
  Open();
  for (const auto& [mode, toast] :
       {std::pair(FakeAds::Mode::SKIP, ""), {FakeAds::Mode::FAIL, "No ads! Please try again later!"}}) {
    Ads().mode = mode;
    Row("foghorn").viewAdsToUnlock();
    Wait(0.5);
    EXPECT_EQ(GameStatic::getNumberAdsOfSong("foghorn"), 0);
    EXPECT_EQ(Toast(), toast);
  }
  Wait(2);
  EXPECT_EQ(game->scenes.Name(), "LevelSelect2");
}

TEST_F(FreePlayTest, DevelopersUnlockSongsWithoutAds) {
  Ads().mode = FakeAds::Mode::FAIL;
  GameConstants::IS_TEST_MODE = true;
  Open();
  Row("foghorn").viewAdsToUnlock();
  Frames(1);
  GameConstants::IS_TEST_MODE = false;
  EXPECT_TRUE(Row("foghorn").unlockGroup->IsActive());
  EXPECT_EQ(Row("s2").numAdsRemainText->text, "x3") << "each unlocked song raises the price of the others";
  GameStatic::unlockRandomSong();
  Wait(2);
  EXPECT_EQ(game->scenes.Name(), "LevelSelect2") << "unlocking must not start the song";
}

TEST_F(FreePlayTest, DebugListUnlocksAllSongsOfOpenList) {
  DebugList::UnlockAllSongs();
  EXPECT_FALSE(GameStatic::isSongUnlock("low-tide")) << "no list is open";
  for (const char* list : {"LevelSelect2", "LevelSelectShottingGame"}) {
    SCOPED_TRACE(list);
    Open(list);
    DebugList::UnlockAllSongs();
    Frames(1);
    EXPECT_EQ(Rows(), "low-tide foghorn s2 s3 s4") << "without the notice about locked songs";
    EXPECT_FALSE(Row("s3").unlockButton->IsActive());
    EXPECT_TRUE(SongPrice::IsUnlocked(*Session().GetSong("s39")));
  }
}

TEST_F(FreePlayTest, RowStartsSongWithItsOptions) {
  GameStatic::setSongStatus("low-tide", 1);
  Open();
  SongUI& row = Row("low-tide");
  row.selectMode->NextMode();
  row.swapCharacterSelect->Swap();
  row.selectGameNoteDirection->Swap();  // costs an advertisement
  Wait(0.5);
  EXPECT_TRUE(Session().GetSong("low-tide")->IsNoteUpUnlocked());
  const std::map<std::string, std::string> report = {{"id", "SelectGameNoteDirection:Unlock:low-tide"}};
  EXPECT_THAT(dynamic_cast<FakeAnalytics&>(*game->platform.analytics).sent, Contains(Pair("design", report)));
  row.Play();
  List().scroller->JumpTo(30);
  Frames(1);
  Row("s30").Play();  // too late: the first song is starting
  Wait(2.5);
  EXPECT_EQ(game->scenes.Name(), "GameDownToUp");
  EXPECT_EQ(Session().GetCurrentSong()->id, "low-tide");
  EXPECT_EQ(Session().gameDifficultMode, Difficulty::hard);
  EXPECT_TRUE(Session().isSwapCharacter);
}

// Simulates thumbs that miss their aim by 3 mm (standard deviation) on a phone that is 65 mm wide.
TEST_F(FreePlayTest, ThumbThatMissesAnOptionRarelyStartsASong) {
  constexpr int WIDTH = 360;
  constexpr float SLIP = 3 * WIDTH / 65.0f;
  for (const char* song : {"low-tide", "foghorn", "s2"}) GameStatic::setSongStatus(song, 1);
  game->screen.Resize(WIDTH, 640);
  Open();
  const auto startsSong = [&](glm::vec2 point) {
    const Graphic* graphic = game->canvases.GraphicAt(point);
    const Touchable* control = graphic ? graphic->Object().GetAbove<Touchable>() : nullptr;
    return control && (control->Object().name == "Start" || control->Object().name == "Play");
  };
  struct Case {
    const char* aim;
    double least, most;  // the share of these taps that may start a song
  };
  for (const auto& [aim, least, most] : {Case{"Parts/About/Name", 0.8, 1}, Case{"Parts/Unlocked/Play", 0.8, 1},
                                         Case{"Parts/Unlocked/Choices/Difficulty", 0, 0.06}, Case{"Favourite", 0, 0.06}}) {
    const glm::vec2 middle = VisibleMiddle(*Row("foghorn").Object().Child(aim));
    double all = 0, starts = 0;
    for (float x = -3; x <= 3; x += 0.25f)
      for (float y = -3; y <= 3; y += 0.25f) {
        const double share = std::exp(-(x * x + y * y) / 2);
        all += share;
        if (startsSong(middle + SLIP * glm::vec2(x, y))) starts += share;
      }
    EXPECT_GE(starts / all, least) << aim;
    EXPECT_LE(starts / all, most) << aim;
  }
}

TEST_F(FreePlayTest, ReusedRowResetsOptionsOfPreviousSong) {
  Open();
  SongUI& row = Row("low-tide");
  row.selectMode->NextMode();
  row.swapCharacterSelect->SelectSecond();
  Session().GetSong("s2")->hasNoteUpMode = false;
  row.selectGameNoteDirection->noteDirection = NoteDirection::DOWN_TO_UP;
  row.SetInfo("3", Session().GetSong("s2"));
  EXPECT_EQ(row.selectMode->currentDifficultMode, Difficulty::normal);
  EXPECT_FALSE(row.swapCharacterSelect->isSwapCharacter);
  EXPECT_EQ(row.selectGameNoteDirection->noteDirection, NoteDirection::UP_TO_DOWN);
  EXPECT_FALSE(row.selectGameNoteDirection->Object().IsActiveSelf());
}

TEST_F(FreePlayTest, RowWithoutSongIsHidden) {
  Open();
  const SceneObject& row = Instantiate(Row("s2").Object(), Row("s2").Object().Parent());
  Frames(1);
  EXPECT_FALSE(row.IsActive());
  EXPECT_THAT(TakeErrors(), ElementsAre(HasSubstr("undefined!!!")));
}

TEST_F(FreePlayTest, MissingPackLeavesListUnchanged) {
  Session().GetSong("low-tide")->isIncludeInBuild = false;
  Open();
  List().scroller->JumpTo(7);
  Frames(1);
  game->world.Find<FreePlayController>()->StartSongFromList(Session().GetSong("low-tide"),
                                                            {.noteDirection = NoteDirection::DOWN_TO_UP});
  Wait(2);
  EXPECT_EQ(TakeErrors().size(), 1u);
  EXPECT_EQ(Toast(), "Load asset fail, please try again!");
  EXPECT_GT(AudioManager2::Instance()->GetBgmTime(), 0) << "the music of the list plays again";
  EXPECT_EQ(List().scroller->FirstVisible(), 7);
  EXPECT_EQ(Session().gameMode, GameMode::FreePlay);
}

TEST_F(FreePlayTest, UnlockedSongsAreShownOneAfterAnother) {
  Open();
  auto& screen = *game->world.Find<FreePlayController>();
  SceneObject& panel = Build(R"({"active": false, "Text": {}, "SongUI": {"songNameTxt": "."}})");
  screen.unlockSongScreen = &panel;
  screen.unlockSongUI = panel.Get<SongUI>();
  screen.unlockSongList = {"foghorn", "unknown", "s2"};
  screen.checkAndShowUnlockSong();
  EXPECT_EQ(panel.Need<Text>().text, "Foghorn");
  screen.hideUnlockSongScreen();
  EXPECT_FALSE(panel.IsActive());
  screen.checkAndShowUnlockSong();
  EXPECT_EQ(panel.Need<Text>().text, "Số 2");
}

}  // namespace
