#include "state/LevelController.h"

#include <gmock/gmock.h>

#include "TestSession.h"
#include "engine/files/Preferences.h"
#include "engine/scene/Scenes.h"
#include "state/PlayerStats.h"
#include "state/WeekBanners.h"
#include "tuning/GameConstants.h"

using testing::ElementsAre;
using testing::HasSubstr;

namespace {

class LevelControllerTest : public SessionTest {
 protected:
  void Go(const std::string& scene) {
    WriteContent("scenes/" + scene + ".json", "{}");
    game->scenes.Load(scene);
    Frames(2);
    Session().OnSceneBegun();
  }
  int Saved(const std::string& key) { return game->preferences.GetInt(key, -1); }
};

TEST_F(LevelControllerTest, StoryWeeksFollowTheConfiguredOrder) {
  const std::map<int, std::string> orders = {{123456789, "a0 b0 c1 d1 e2"}, {21, "c0 d0 a1 b1 e2"},
                                             {312, "e0 a1 b1 c2 d2"},       {3, "e0 a1 b1 c2 d2"},
                                             {2112, "c0 d0 a1 b1 e2"},      {0, "a0 b0 c1 d1 e2"}};
  for (const auto& [order, songs] : orders) {
    GameConstants::STORY_WEEK_ORDER = order;
    for (int i = 0; i < 2; ++i) {
      Session().PrepareListSong();
      EXPECT_EQ(Names(Session().orderedSongs), songs) << order;
    }
  }
}

TEST_F(LevelControllerTest, EachModeHasItsOwnSongsSceneAndKeys) {
  const auto song = [&](int index) { return Session().songData->listSong[static_cast<size_t>(index)]; };
  song(1)->hasNoteUpMode = false;
  song(2)->isFreePlayOnly = true;
  const struct {
    GameMode mode;
    const char *songs, *scene, *key;
  } CASES[] = {{GameMode::StoryMode, "a0 b0 d1 e2", "Game", "x"},
               {GameMode::StoryModeNoteUp, "a0 d1 e2", "GameDownToUp", "x"},
               {GameMode::FreePlayNoteUp, "a0 c1 d1 e2", "GameDownToUp", "x"},
               {GameMode::Challenge, "a0 b0 c1 d1 e2", "GameChallenge", "x"},
               {GameMode::SkipballFreePlay, "a0 b0 c1 d1 e2", "SkipballGame", "-2boppelx"},
               {GameMode::FreePlayShottingGame, "a0 b0 c1 d1 e2", "ShottingGame", "shotting-x"},
               {GameMode::TwoBoppel, "a0 b0 c1 d1 e2", "GameTwoBoppel", "x-2boppel"}};
  for (const auto& [mode, songs, scene, key] : CASES) {
    Session().SetGameMode(mode);
    EXPECT_EQ(Names(Session().listSong), songs);
    EXPECT_EQ(LevelController::GetSceneGameName(), scene);
    EXPECT_EQ(LevelController::GetSongIdKey("x"), key);
  }
}

TEST_F(LevelControllerTest, SongsReplacedByAStageReturnInTheMenu) {
  Session().SetGameMode(GameMode::StoryMode);
  Session().ChangeListSongWeek("w1:e,x,a");
  EXPECT_EQ(Names(Session().listSong), "a0 b0 e2 a0 e2");
  Session().ChangeListSongWeek("all:b,x,d");
  EXPECT_EQ(Names(Session().listSong), "b0 d1");
  for (const char* wrong : {"w7:a", "w0", ""}) Session().ChangeListSongWeek(wrong);
  EXPECT_EQ(Names(Session().listSong), "b0 d1");
  EXPECT_EQ(TakeErrors().size(), 3u);

  Session().needUpdateListSong = true;
  Go("Game");
  EXPECT_EQ(Names(Session().listSong), "b0 d1");
  Go("Home");
  EXPECT_EQ(Names(Session().listSong), "a0 b0 c1 d1 e2");
}

TEST_F(LevelControllerTest, RunningSongStaysCurrentWhenTheListChanges) {
  Session().StartGame(GameMode::StoryMode, "c", false);
  Go("Game");
  for (const auto& [change, songs] : {std::pair("w0:e", "e2 c1 d1 e2"), {"w1:d,e", "e2 c1 d1 e2 e2"}, {"all:a", "c1 a0"}}) {
    Session().ChangeListSongWeek(change);
    EXPECT_EQ(Names(Session().listSong), songs);
    EXPECT_EQ(Name(Session().GetCurrentSong()), "c") << change;
  }
}

TEST_F(LevelControllerTest, MaxWeekIncludesAdvertisedWeeks) {
  EXPECT_EQ(Session().GetMaxWeek(), 2);
  EXPECT_THAT(Session().GetListWeekName(), ElementsAre("S0", "S1"));
  WeekBanners::listWeekBanner.resize(2);
  EXPECT_EQ(Session().GetMaxWeek(), 4);
  Session().currentWeek = 3;
  EXPECT_EQ(Session().GetWeekBannerIndex(), 0);
  GameConstants::MAX_WEEK_IN_GAME = 1;
  EXPECT_EQ(Session().GetMaxWeek(), 3);
}

TEST_F(LevelControllerTest, WonStoryWeekUnlocksTheNextAndSavesItsScores) {
  Session().currentWeek = 0;
  Session().isSwapCharacter = true;
  Session().StartGame(GameMode::StoryMode, "", false);
  EXPECT_EQ(Name(Session().GetCurrentSong()), "a");
  EXPECT_FALSE(Session().isSwapCharacter);

  Session().AddScore(100);
  EXPECT_FALSE(Session().IsClearWeek());
  EXPECT_EQ(Name(Session().NextSong()), "b");
  Session().AddScore(100);
  Session().SaveWin();
  EXPECT_EQ(LevelController::GetCurrentWeekUnlock(), 1) << "saved immediately, in case the player leaves now";
  EXPECT_TRUE(Session().IsClearWeek() && Session().CanUnlockNextWeek());
  GameConstants::MAX_WEEK_IN_GAME = 0;
  EXPECT_FALSE(Session().CanUnlockNextWeek()) << "the next week isn't released yet";
  GameConstants::SetDefaults();
  EXPECT_EQ(Session().weekScore, 200);
  Session().ClearWeek();
  EXPECT_EQ(Name(Session().NextSong()), "c");
  EXPECT_EQ(LevelController::GetCurrentWeekUnlock(), 1);
  Session().PrepareStartGame(GameMode::StoryMode, "c", false);
  Session().AddScore(50);
  EXPECT_EQ(Saved("high_score_week-0"), 200);
  EXPECT_EQ(Saved("high_score_week-1"), 50);
  EXPECT_EQ(Saved("high_score_mode-story"), 250);

  EXPECT_EQ(Name(Session().ReplaySong()), "c");
  Session().ChangeLevelId("e");
  EXPECT_EQ(Name(Session().NextSong()), "none");
  EXPECT_EQ(LevelController::GetCurrentWeekUnlock(), 2);
}

TEST_F(LevelControllerTest, WeeksWithoutStorySongsAreSkipped) {
  for (const int index : {2, 3}) Session().songData->listSong[index]->isFreePlayOnly = true;
  Session().StartGame(GameMode::StoryMode, "b", false);
  Session().SaveWin();
  EXPECT_TRUE(Session().IsClearWeek() && Session().CanUnlockNextWeek());
  EXPECT_EQ(LevelController::GetCurrentWeekUnlock(), 2);
  EXPECT_EQ(Name(Session().NextSong()), "e");
  Session().SaveWin();
  EXPECT_EQ(LevelController::GetCurrentWeekUnlock(), 3) << "the story is over";
}

TEST_F(LevelControllerTest, SongAddedFromALaterWeekUnlocksNoWeek) {
  Session().StartGame(GameMode::StoryMode, "a", false);
  Session().ChangeListSongWeek("w0:e");
  EXPECT_EQ(LevelController::GetCurrentWeekUnlock(), 0);
}

TEST_F(LevelControllerTest, StoryModeUnlocksItsSongsForFreePlay) {
  GameConstants::UNLOCK_SONG_IN_STORY = 1;
  Session().StartGame(GameMode::FreePlay, "a", false);
  Session().StartGame(GameMode::StoryMode, "d", true);
  Session().StartGame(GameMode::StoryMode, "c", false);  // this song's week is open, although the one before isn't won
  Session().PrepareStartGame(GameMode::StoryMode, "e", false);
  EXPECT_EQ(Names(GameStatic::getListSongUnLocked()), "c1 e2");
}

TEST_F(LevelControllerTest, NextSongUnlocksWeeksAndEndsTrials) {
  const struct {
    const char *what, *song;
    bool isTry;
    int unlocked;
    const char* next;
    int unlockedAfter;
  } CASES[] = {{"across the last open week", "b", false, 0, "c", 1},
               {"within open weeks", "b", false, 2, "c", 2},
               {"after the last song", "e", false, 2, "none", 3},
               {"after the last song, won a second time", "e", false, 3, "none", 3},
               {"after the last song of a trial week", "d", true, 0, "none", 0},
               {"within a trial week", "c", true, 0, "d", 0}};
  for (const auto& [what, song, isTry, unlocked, next, unlockedAfter] : CASES) {
    Session().StartGame(GameMode::StoryMode, song, isTry);
    Session().currentWeek = Session().GetCurrentSong()->week;
    LevelController::SetCurrentWeekUnlock(unlocked);
    EXPECT_EQ(Name(Session().NextSong()), next) << what;
    EXPECT_EQ(LevelController::GetCurrentWeekUnlock(), unlockedAfter) << what;
  }
  Session().StartGame(GameMode::StoryMode, "b", false);
  GameConstants::MAX_WEEK_IN_GAME = 0;
  EXPECT_EQ(Name(Session().NextSong()), "none");
}

TEST_F(LevelControllerTest, FinishedEventWeekUnlocksTheNext) {
  WriteCatalogue("Festival", "x0 y0 z1", R"(, "eventData": {"eventId": "festival"})");
  Build(R"({"name": "Second", "LevelController": {"eventSongData": "Festival"}})");
  Frames(1);
  EXPECT_EQ(game->world.FindAll<LevelController>().size(), 1u);  // the second one hands over its songs and is destroyed

  Session().EnterEventMode();
  Session().StartGame(GameMode::EventMode, "x", false);
  EXPECT_EQ(Name(Session().NextSong()), "y");
  Session().AddScore(7);
  EXPECT_EQ(Saved("high_score_festivaly"), 7);
  EXPECT_EQ(Name(Session().NextSong()), "none");
  EXPECT_EQ(Saved("festivalcurrent-week-unlock"), 1);
  Session().EnterEventMode();
  EXPECT_EQ(Session().currentWeek, 1);
  Session().StartGame(GameMode::EventMode, "x", false);  // this song is in another week
  EXPECT_THAT(TakeErrors(), ElementsAre("Can not find level id x"));
  Session().QuitEventMode();
  EXPECT_EQ(LevelController::GetCurrentWeekUnlock(), 0);
  LevelController::SetCurrentWeekUnlock(-3);
  EXPECT_EQ(LevelController::GetCurrentWeekUnlock(), 0) << "week 0 is always unlocked";
}

TEST_F(LevelControllerTest, DifficultyIsRestoredAfterChallengesAndEvents) {
  Session().eventSongData = Session().songData;
  const auto toTheMenu = [] { Session().SetGameMode(GameMode::StoryMode); };
  const struct {
    std::function<void()> enter, leave;
    Difficulty afterwards;
  } CASES[] = {
      {[] { Session().SetGameMode(GameMode::Challenge); }, toTheMenu, Difficulty::easy},
      {[] { Session().EnterEventMode(); }, [] { Session().QuitEventMode(); }, Difficulty::easy},
      // The player leaves the event in the middle of a song.
      {[] { Session().EnterEventMode(); }, toTheMenu, Difficulty::easy},
      // During the event, remote values arrive, and the game applies the default difficulty.
      {[] { Session().EnterEventMode(); }, [] { Session().ApplyDefaultDifficulty(), Session().QuitEventMode(); },
       Difficulty::normal},
  };
  for (const auto& [enter, leave, afterwards] : CASES) {
    Session().gameDifficultMode = Difficulty::easy;
    for (int song = 0; song < 2; ++song) {
      enter();
      Session().gameDifficultMode = Difficulty::hard;
    }
    leave();
    EXPECT_EQ(Session().gameDifficultMode, afterwards);
  }
}

TEST_F(LevelControllerTest, ReplayInAnEventStartsTheCurrentWeekAgain) {
  WriteCatalogue("Festival", "x0 y0 x1 y1", R"(, "eventData": {"eventId": "festival"})");
  Session().eventSongData = game->resources.Load<SongData>("Festival");
  Session().EnterEventMode();
  Session().currentWeek = 1;
  Session().StartGame(GameMode::EventMode, "y", false);
  EXPECT_EQ(Names({Session().GetCurrentSong(), Session().ReplaySong()}), "y1 x1");
}

TEST_F(LevelControllerTest, ReplayInStoryModeStartsTheWeekAgain) {
  WriteCatalogue("Trials", "p0 q1");
  Session().songDataCharacterTest = game->resources.Load<SongData>("Trials");
  const struct {
    GameMode mode;
    const char *song, *again;
  } CASES[] = {{GameMode::StoryMode, "d", "c"}, {GameMode::FreePlay, "d", "d"}, {GameMode::CharacterTest, "q", "q"}};
  for (const auto& [mode, song, again] : CASES) {
    Session().currentWeek = 1;
    Session().StartGame(mode, song, false);
    EXPECT_EQ(Name(Session().ReplaySong()), again);
  }
}

TEST_F(LevelControllerTest, NoSongFollowsAPlayersOwnSong) {
  Session().StartGame(GameMode::FreePlay, "c", false);
  Session().customSongData = std::make_shared<CustomSongData>();
  EXPECT_EQ(Name(Session().NextSong()), "none");
  EXPECT_EQ(Name(Session().GetCurrentSong()), "c");
  EXPECT_EQ(Name(Session().NextSong()), "d");
}

TEST_F(LevelControllerTest, DefaultCharactersAndTheirFirstSongsAreUnlocked) {
  WriteContent(
      "resources/Cast.asset.json",
      R"({"CharacterConfig": {"characterData": [{"characterID": "otter", "songIds": ["a", "b"]}, {"characterID": "crab"}]}})");
  Session().characterConfig = game->resources.Load<CharacterConfig>("Cast");
  Build(R"({"GameStatic": {}})");
  for (int i = 0; i < 2; ++i) Session().UnlockCharacterDefault();
  EXPECT_TRUE(PlayerStats::IsCharacterUnlocked("otter") && PlayerStats::IsCharacterUnlocked("crab"));
  EXPECT_TRUE(GameStatic::isSongUnlock("ctest-otter-a"));
  EXPECT_EQ(GameStatic::getTotalNumberSongUnlock(), 0) << "the price of other songs stays the same";
}

TEST_F(LevelControllerTest, PreloadingAStageCallsBackEveryCaller) {
  WriteContent("resources/maps/a.json", R"({"name": "Pier"})");
  std::vector<std::string> answers;
  const auto load = [&](int week, const std::string& caller) {
    Session().currentWeek = week;
    Session().LoadMapData(
        [&answers, caller](bool isReady) { answers.push_back(caller + (isReady ? ": loaded" : ": not loaded")); });
  };
  load(1, "first");
  load(0, "second");
  EXPECT_THAT(answers, ElementsAre("first: not loaded"));
  Wait(1.1);
  load(0, "third");
  EXPECT_EQ(Session().mapPreload->name, "Pier");
  load(1, "fourth");  // the stage of week 1 doesn't exist
  Wait(1.1);
  load(7, "fifth");  // there is no week 7
  EXPECT_THAT(answers, ElementsAre("first: not loaded", "second: loaded", "third: loaded", "fourth: not loaded",
                                   "fifth: not loaded"));
}

}  // namespace
