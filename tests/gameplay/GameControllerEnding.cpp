#include <gmock/gmock.h>

#include "ControllerFixture.h"
#include "engine/ui/Find.h"
#include "gameplay/SongExit.h"
#include "hud/GameUI.h"
#include "stage/Character.h"
#include "state/GameActivityCenter.h"
#include "tuning/GameConstants.h"

using testing::ElementsAre;
using testing::IsEmpty;

namespace {

// Records the results that the game reports at the end of songs.
struct ResultRecorder : Component, IActivityHandler {
  const std::string id = "recorder";
  std::vector<std::string> results;

  const std::string& Id() const override { return id; }
  void Handle(IGameActivity& activity) override {
    if (const auto* won = dynamic_cast<FinishedGameActivity*>(&activity)) Write("won", *won->GetPlayResult());
    if (const auto* lost = dynamic_cast<GameOverActivity*>(&activity)) Write("lost", *lost->GetPlayResult());
  }
  void Write(const char* how, const PlayResult& result) {
    results.push_back(fmt::format("{} {} {} {}", how, result.Score, result.MissCount, result.IsFinished));
  }
  static void Describe(Type<ResultRecorder>&) {}
};
HANDLES_ACTIVITIES(ResultRecorder, FinishedGameActivity, GameOverActivity);

class EndingTest : public ControllerFixture {
 protected:
  EndingTest() : ControllerFixture(3) {
    recorder = Build("{}").Add<ResultRecorder>();
    recorder->Object().KeepAcrossScenes();
    GameActivityCenter::Instance()->Register(*recorder);
  }

  static bool IsShown(const Ref<SceneObject>& panel) { return panel->IsActive(); }
  void Lose() { HealthBar::ins->Decrease(100), Frames(2); }

  Ref<ResultRecorder> recorder;
};

TEST_F(EndingTest, WonSongIsReportedOnce) {
  for (const GameMode mode : {GameMode::FreePlay, GameMode::StoryMode}) {
    Play("1 2", mode);
    ActiveBoosts::isGhostTapActive = true;
    PlayTo(0.98), Tap(2);
    PlayTo(5);
    Frames(30);
    EXPECT_EQ(Game().gameState, GameController::GameState::PRE_GAME_OVER);
    EXPECT_TRUE(IsShown(GameUI::ins->gGameResult));
    EXPECT_THAT(std::exchange(recorder->results, {}), ElementsAre("won 5 0 true"));
    EXPECT_FALSE(ActiveBoosts::isGhostTapActive) << "a boost lasts for one song only";
  }
  EXPECT_EQ(Session().currentScore, 5);
}

TEST_F(EndingTest, SongCanBeRevivedTwice) {
  Play("1 2, 2 1");
  for (int revival = 1; revival <= 2; ++revival) {
    Lose();
    EXPECT_TRUE(IsShown(GameUI::ins->gReplayScreen));
    GameUI::ins->gReplayScreen->Hide();
    Game().Revival(revival == 2);
    EXPECT_EQ(HealthBar::ins->currentHealth, revival == 2 ? 15 : 30);
    for (int i = 0; i < 300 && !IsPlaying(); ++i) Frames(1);
    HealthBar::ins->DecreaseHP(1);  // ignored in the first moments after a revival
    EXPECT_EQ(HealthBar::ins->currentHealth, revival == 2 ? 15 : 30);
  }
  EXPECT_THAT(recorder->results, IsEmpty());
  Lose();
  EXPECT_TRUE(IsShown(GameUI::ins->gGameOver));
  EXPECT_THAT(recorder->results, ElementsAre("lost 0 0 false"));
}

TEST_F(EndingTest, ButtonsIgnoreTapsRightAfterSongStops) {
  for (const bool isLost : {true, false}) {
    Play("1 2, 9 0");
    isLost ? Lose() : GameUI::ins->OnPauseButtonClick(GameUI::ins->gPause);
    for (const bool hasSeenWhatHappened : {false, true}) {
      Wait(0.3);
      game->input.Press(1, VisibleMiddle(*FindVisible(isLost ? "GIVE UP" : "RESUME")));
      Frames(2);
      game->input.Lift(1);
      Frames(2);
      EXPECT_EQ(IsShown(isLost ? GameUI::ins->gReplayScreen : GameUI::ins->gPause), !hasSeenWhatHappened) << isLost;
    }
  }
}

TEST_F(EndingTest, ResultPanelIgnoresTapsRightAfterSongEnds) {
  Play("1 2, 9 0");
  Game().EndSong(), Wait(0.3);
  game->input.Press(1, VisibleMiddle(*FindVisible("Home"))), Frames(2);
  game->input.Lift(1), Frames(2);
  EXPECT_TRUE(GameUI::ins->BeginToLeave());
}

TEST_F(EndingTest, ScoreLineCountsLostSongOnce) {
  Play("1 2, 9 0");
  Session().numRevival = GameConstants::MAX_REVIVALS;
  PlayTo(0.98), Tap(2);
  HealthBar::ins->SetPlayerHealth(1);
  Tap(0);
  EXPECT_TRUE(IsShown(GameUI::ins->gGameOver));
  EXPECT_EQ(GameUI::ins->txtScore->text, "5");
}

TEST_F(EndingTest, RevivalRewindsSongByTwoSeconds) {
  Play("2.9 2");
  PlayTo(2.5);
  Lose();
  Game().Revival(false);
  EXPECT_NEAR(SongTime() + NoteTimeline::ins->timeMoving, 0.5, 0.05) << "notes need timeMoving to reach the hit line";
}

// The animations of many stages follow the song time, so a second jump would be seen.
TEST_F(EndingTest, SongJumpsBackOnlyWhileRevivalPanelFades) {
  Play("9 0");
  PlayTo(4);
  Lose();
  Game().Revival(false);
  const float rewound = SongTime();
  Wait(0.8);
  EXPECT_EQ(SongTime(), rewound);
}

// While the stage shows that the song is lost, the display and the hit line are hidden.
TEST_F(EndingTest, DisplayReturnsBeforeCountInOfRevival) {
  Play("9 0");
  MapData::ins->listLoseAnimation = {MapData::ins->opPlayer->Object()};
  Lose();
  for (int i = 0; i < 600 && !IsShown(GameUI::ins->gReplayScreen); ++i) Frames(1);
  EXPECT_FALSE(IsShown(HitLines::ins->tTapArea));
  GameUI::ins->Revive(false);
  Wait(0.6);
  EXPECT_TRUE(IsShown(HitLines::ins->tTapArea));
  EXPECT_TRUE(HealthBar::ins->IsActive());
}

// A missed note turns dark. If it comes back after a revival, it must be bright again.
TEST_F(EndingTest, MissedNoteIsBrightAndPlayableAfterRevival) {
  Play("1 2, 9 0");
  PlayTo(1.2);
  HealthBar::ins->SetPlayerHealth(1);
  for (int i = 0; i < 60 && IsPlaying(); ++i) Frames(1);
  ASSERT_EQ(Game().gameState, GameController::GameState::GAME_OVER);
  const BoxBase& missed = *Notes().front();
  EXPECT_FALSE(missed.icon->color == Color::WHITE);
  GameUI::ins->Revive(false);
  PlayTo(0.98);
  EXPECT_TRUE(missed.icon->color == Color::WHITE);
  Tap(2);
  EXPECT_EQ(Tally::ins->perfectCount, 1);
}

// A revival must release the long notes that were held when the song was lost. Otherwise they would stay on the hit line for
// seconds, and the opponent's mouth would stay open.
TEST_F(EndingTest, RevivalReleasesHeldLongNotes) {
  Play("0.5 1 2 op, 9 0");
  PlayTo(1.2);
  const BoxBase& held = *Notes().front();
  ASSERT_TRUE(held.cloneLineObj->IsActive());
  Lose();
  Game().Revival(false);
  EXPECT_FALSE(held.cloneLineObj->IsActive());
}

TEST_F(EndingTest, SongLostDuringCountInDoesNotStart) {
  Begin("1 2");
  Frames(30);
  Lose();
  Wait(4);
  EXPECT_EQ(Game().gameState, GameController::GameState::GAME_OVER);
}

TEST_F(EndingTest, FirstStorySongCannotBeLost) {
  const SongPtr first = Session().orderedSongs.front();
  std::swap(*Session().GetSong("low-tide"), *first);
  Play("1 2", GameMode::StoryMode);
  Lose();
  EXPECT_TRUE(IsPlaying());
}

TEST_F(EndingTest, TallyComputesAccuracyAndRank) {
  const struct {
    int perfect, good, cool, bad, missed, notes;
    float accuracy, perfectPercent;
    int top;
  } CASES[] = {{0, 0, 0, 0, 0, 0, 100, 0, 1},
               {10, 4, 2, 2, 2, 18, 72.5f, 55.55f, 27},
               {10, 4, 2, 2, 2, 0, 72.5f, 0, 55},
               {0, 0, 0, 0, 7, 7, 0, 0, 99},
               {9, 0, 0, 0, 0, 8, 100, 100, 1}};  // the last note has been hit, but hasn't left the screen yet
  Play("1 2");
  for (const auto& test : CASES) {
    Tally::ins->perfectCount = test.perfect;
    Tally::ins->goodCount = test.good;
    Tally::ins->coolCount = test.cool;
    Tally::ins->badCount = test.bad;
    Tally::ins->missCount = test.missed;
    Tally::ins->playerNoteCount = test.notes;
    EXPECT_FLOAT_EQ(Tally::ins->GetAccuracy(), test.accuracy);
    EXPECT_FLOAT_EQ(Tally::ins->GetPerfectPercent(), test.perfectPercent);
    EXPECT_EQ(Tally::ins->GetTopPercent(), test.top);
  }
}

// In both story modes, GoToHome leads to the home screen, whatever eventId contains.
TEST_F(EndingTest, StorySongsLeadBackToHomeScreen) {
  for (const GameMode mode : {GameMode::StoryMode, GameMode::StoryModeNoteUp}) {
    Session().eventId = mode == GameMode::StoryMode ? "" : "note-up";
    Play("1 2", mode);
    SongExit::ins->GoToHome();
    Wait(2);
    EXPECT_EQ(game->scenes.Name(), "Home");
  }
}

TEST_F(EndingTest, NextLevelStartsNextSongOfList) {
  Play("1 2");
  SongExit::ins->NextLevel();
  Wait(2);
  EXPECT_EQ(game->scenes.Name(), "Game");
  EXPECT_EQ(Session().GetCurrentSong()->id, "foghorn");
}

// The song Foghorn can't have rising notes, so the song list leaves it out in that mode. Afterwards the list must have it
// again, and the song that was played last must be selected.
TEST_F(EndingTest, SongListIsCompleteAgainAfterRisingNotes) {
  Play("1 2", GameMode::FreePlayNoteUp);
  SongExit::ins->NextLevel();
  Wait(2);
  game->scenes.Load("LevelSelect2");
  Frames(4);
  EXPECT_TRUE(Session().GetSong("foghorn"));
  EXPECT_EQ(Session().GetCurrentSong()->id, "salt-and-ice");
}

}  // namespace
