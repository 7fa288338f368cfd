#include "challenges/ChallengeGameController.h"

#include "TestSong.h"
#include "achievements/NumberFilter.h"
#include "challenges/ChallengeBrokenGameResult.h"
#include "challenges/ChallengeGameResult.h"
#include "stage/Character.h"
#include "stage/MapData.h"
#include "state/ActiveBoosts.h"
#include "state/PlayResult.h"

namespace {

struct ChallengeSongTest : SongTest {
  ChallengeSongTest() : SongTest(GameMode::Challenge, "tutorial") {
    const auto fewMisses = std::make_shared<MissFilter>();
    fewMisses->limit = 13;
    goal.filters = {fewMisses};
    pier.SetPlaying(goal);
  }

  BaseChallenge& pier = game->resources.Load<ChallengeRoadMap>("sea-chart")->StartChallenge();
  ChallengeAchievement& goal = *pier.challengeAchievements.front();
  ChallengeGameController& song = *game->world.Find<ChallengeGameController>();
  ChallengeGameResult& panel = *song.challengeGameResult;

  void BreakGoal() {
    for (int misses = 0; misses < 20; ++misses) Tally::ins->Miss();
    Frames(3);
    EXPECT_TRUE(song.challengeBrokenGameResult->IsActive());
  }
};

// The result of another song doesn't count for the goal. A reached goal is saved before the result panel opens. Otherwise
// the panel would offer to skip the goal for an advertisement.
TEST_F(ChallengeSongTest, GoalIsSavedBeforeTheResultIsShown) {
  GameActivityCenter::Instance()->PushActivity(std::make_shared<FinishedGameActivity>(std::make_shared<PlayResult>()));
  Frames(2);
  EXPECT_FALSE(goal.IsGotOver(pier.id) || panel.IsActive());
  song.SubmitPlayResult();
  Frames(2);
  EXPECT_TRUE(goal.IsGotOver(pier.id) && panel.IsActive());
  EXPECT_FALSE(panel.btnUnlockAndNext->IsActive());
}

TEST_F(ChallengeSongTest, NoRevivalIsOfferedAfterAMissedGoal) {
  song.PreGameOver();
  EXPECT_TRUE(Hud().gReplayScreen->IsActive());
  BreakGoal();
  EXPECT_FALSE(Hud().gReplayScreen->IsActive());
}

TEST_F(ChallengeSongTest, NoRevivalIsOfferedAfterTheLosingAnimation) {
  song.mapData->listLoseAnimation = {song.mapData->opPlayer->Object()};
  song.PreGameOver();
  BreakGoal();
  Wait(10);
  EXPECT_FALSE(Hud().gReplayScreen->IsActive() || Hud().gButtonSkip->IsActive());
}

TEST_F(ChallengeSongTest, MissedGoalEndsTheBoosts) {
  ActiveBoosts::isSpeedDownActive = true;
  Wait(4);  // until the song runs
  BreakGoal();
  EXPECT_FALSE(ActiveBoosts::isSpeedDownActive);
}

}  // namespace
