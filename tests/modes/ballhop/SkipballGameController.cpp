#include "modes/ballhop/SkipballGameController.h"

#include <gmock/gmock.h>

#include "BallhopFixture.h"
#include "engine/draw/Screen.h"
#include "engine/files/Preferences.h"
#include "engine/sound/AudioSource.h"
#include "engine/sound/Sound.h"
#include "gameplay/LuckyItemManager.h"
#include "gameplay/SongExit.h"
#include "hud/GameUI.h"
#include "stage/Character.h"
#include "state/PlayResult.h"
#include "ui/SettingController.h"

using testing::ElementsAre;

namespace {

struct SkipballGameTest : BallhopFixture {
  static GameController& Game() { return *GameController::THIS; }
};
using State = GameController::GameState;

TEST_F(SkipballGameTest, LandingIsRatedByDistanceFromMiddle) {
  Hop("0.4 0, 0.8 0, 1.2 0, 1.6 0, 2 0, 2.4 1, 4 1 op");
  constexpr struct {
    float side;
    int score, misses;
  } CASES[] = {{0.59f, 4, 0}, {-0.61f, 7, 0}, {1.1f, 9, 0}, {-1.7f, 10, 0}, {1.9f, 10, 1}};
  for (const auto& [side, score, misses] : CASES) {
    Land(side);
    EXPECT_EQ(Tally::ins->score, score) << side;
    EXPECT_EQ(Tally::ins->missCount, misses) << side;
  }
  EXPECT_GT(Game().GetPlayResult().GetPressedLaneCount(), 0)
      << "landings must count as pressed lanes, or the player would seem to be idle";
  const Tally& tally = *Tally::ins;
  EXPECT_THAT((std::vector{tally.perfectCount, tally.goodCount, tally.coolCount, tally.badCount}), ElementsAre(1, 1, 1, 1));
  EXPECT_TRUE(IsPlaying()) << "a miss must not stop the ball";
}

TEST_F(SkipballGameTest, MissCostsHealthEvenIfWrongTapsAreFree) {
  Session().gameDifficultMode = Difficulty::easy;
  Hop("0.5 0, 1 0, 3 0");
  Land(0);
  const float health = HealthBar::ins->currentHealth;
  Land(4);
  EXPECT_LT(HealthBar::ins->currentHealth, health);
}

TEST_F(SkipballGameTest, StageStaysOnHorizonWhenViewTurns) {
  Hop("0.5 0, 2 1 op, 4 2");
  const auto feet = [] { return MapData::ins->myPlayer->GetFootPosition(); };
  EXPECT_NEAR(feet().y, 0, 0.001);
  const float before = feet().x;
  Land(0), Frames(40);
  EXPECT_TRUE(StageCamera::ins->focusOnOpponent) << "the view must turn early to the singer of the next note";
  EXPECT_NE(feet().x, before);
  StageCamera::ins->FocusCharacter(nullptr);
  Frames(40);
  EXPECT_NEAR(feet().y, 0, 0.05);
}

TEST_F(SkipballGameTest, SongRunsWithoutSingers) {
  Hop("0.5 0, 1 1 op, 2 2, 3 0, 9 0");
  MapData::ins->myPlayer = MapData::ins->opPlayer = nullptr;
  Land(0), Land(0), Land(9);
  EXPECT_EQ(Tally::ins->perfectCount, 2);
  EXPECT_EQ(Tally::ins->missCount, 1);
  game->screen.Resize(1200, 900);
  Frames(2);
}

TEST_F(SkipballGameTest, HitLineOfStageIsHidden) {
  SceneObject& stage = *game->resources.Load<SceneObject>("maps/" + SONG);
  stage.Need<MapData>().tapArea = stage.Child("Wreck");
  Hop("0.5 0, 4 2");
  EXPECT_FALSE(MapData::ins->tapArea->IsActive());
}

TEST_F(SkipballGameTest, PauseMovesBallBackToStartOfHop) {
  Hop("0.5 0, 1 3, 3 0, 5 2");
  Land(0), Land(0);
  PlayTo(2);
  Game().PauseGame();
  Frames(3);
  EXPECT_NEAR(SongTime(), 1, 0.001);
  const float x = Ball().offsetX;
  EXPECT_EQ(x, Road().GetSpecificPlatform(0).Object().position.x);
  Game().ResumeGame();
  for (int i = 0; i < 300 && !IsPlaying(); ++i) Frames(1);
  EXPECT_EQ(Next().timePlay, 3);
  Land(0);
  EXPECT_EQ(Tally::ins->perfectCount, 3);
}

TEST_F(SkipballGameTest, PauseSkipsNoPlatformIfNotesAreSetEarly) {
  SettingController::timeNoteDelay = -200;
  Hop("0.5 0, 1 0, 1.2 0, 1.4 0, 3 0");
  PlayTo(0.9);
  Game().PauseGame();
  Frames(30);
  EXPECT_EQ(Next().timePlay, 1.2f);
  EXPECT_NEAR(Ball().jumpingPart->position.y, 0, 0.01);
  for (int i = 0; i < 5; ++i, Frames(5)) SettingController::timeNoteDelay = SettingController::timeNoteDelay - 50;
  Game().ResumeGame();
  Frames(30);
  EXPECT_EQ(Next().timePlay, 1.2f) << "changing the delay during the pause must not skip a platform";
}

TEST_F(SkipballGameTest, BallDoesNotLandDuringPauseWhateverTheNoteDelay) {
  for (const float delay : {-400.0f, 300.0f}) {
    SettingController::timeNoteDelay = delay;
    Hop("1 0, 2 3, 2.3 0, 5 2");
    for (int i = 0; i < 300 && Next().timePlay <= 2; ++i) {
      Ball().offsetX = Next().Object().position.x;
      Frames(1);
    }
    Game().PauseGame();
    Frames(3);
    EXPECT_EQ(Next().timePlay, 2.3f) << delay;
    EXPECT_EQ(Tally::ins->missCount, 0) << delay;
  }
}

TEST_F(SkipballGameTest, RevivalPutsBallOnMissedPlatform) {
  Hop("0.5 0, 3 3, 5 0, 7 2");
  Land(0), Land(4);
  Frames(10);
  Game().PreGameOver();
  Frames(60);
  EXPECT_EQ(Game().gameState, State::GAME_OVER);
  EXPECT_EQ(Ball().jumpingPart->position.y, 0) << "the ball must float on the water";
  GameUI::ins->gReplayScreen->Hide();
  Game().Revival(false);
  EXPECT_NEAR(SongTime(), 3, 0.001);
  EXPECT_EQ(Ball().offsetX, Road().GetSpecificPlatform(0).Object().position.x);
  EXPECT_TRUE(HealthBar::ins->IsUnDying());
  for (int i = 0; i < 400 && !IsPlaying(); ++i) Frames(1);
  Land(0);
  EXPECT_EQ(Tally::ins->perfectCount, 2);
}

TEST_F(SkipballGameTest, FishKeepsItsFaceAfterLostSong) {
  Hop("0.5 0, 3 3, 5 0, 7 2");
  Game().PreGameOver();
  Frames(2);
  const Ref<Sprite> face = Ball().rider->sprite;
  SongExit::ins->onLeave.Raise();
  Frames(2);
  EXPECT_EQ(Ball().rider->sprite, face);
}

// Every new platform must rise out of the water. Otherwise platforms close to the player would appear out of nowhere.
TEST_F(SkipballGameTest, NewPlatformsRiseOutOfTheWater) {
  Hop("1 0 8, 11 0");
  Land(0), Frames(1);
  EXPECT_EQ(Road().GetSpecificPlatform(Road().platformsDrawn - 1).anim->State(), "Spawn");
}

// The starfish lies on the fifth platform ahead of the ball. The player gets the starfish only by landing there.
TEST_F(SkipballGameTest, LandingOnStarfishActivatesIt) {
  for (const float side : {0.0f, 4.0f}) {
    Hop("0.5 0, 1 0, 1.5 0, 2 0, 2.5 0, 3 0, 3.5 0, 9 0");
    while (!LuckyItemManager::ins->GenerateLuckyItem(LuckyItemType::LuckyStar)) continue;
    for (int i = 0; i < 4; ++i) Land(0);
    EXPECT_FALSE(LuckyItemManager::ins->IsNotLoseHpWhenMissNote());
    Land(side);
    EXPECT_EQ(LuckyItemManager::ins->IsNotLoseHpWhenMissNote(), side == 0);
  }
}

TEST_F(SkipballGameTest, MutedMusicStaysMutedInNextSong) {
  game->preferences.SetInt("Sound", 0);
  Hop("1 0, 2 0");
  EXPECT_EQ(game->sound.GroupVolume(MusicController::ins->musicPlayer->audioSource->group), 0);
}

TEST_F(SkipballGameTest, SongWithSingleNotePlaysToItsEnd) {
  Hop("1 0, 2 1 op");
  Land(0);
  PlayTo(11);
  for (int i = 0; i < 120 && IsPlaying(); ++i) Frames(1);
  EXPECT_EQ(Game().gameState, State::PRE_GAME_OVER);
  EXPECT_EQ(Tally::ins->perfectCount, 1);
  EXPECT_TRUE(GameUI::ins->gGameResult->IsActive());
}

TEST_F(SkipballGameTest, ReplayRestartsTheSong) {
  Hop("0.5 0, 1 0, 1.5 1 op, 3 0");
  Land(0), Land(0);
  PlayTo(2);
  MusicController::ins->PauseMusic();
  SkipballGameManager::ins->Replay();
  Wait(1);
  EXPECT_EQ(Next().timePlay, 0.5f);
  SkipballGameManager::ins->StartGame();
  Land(0), Land(0), Land(0);
  EXPECT_EQ(Tally::ins->score, 12);
}

TEST_F(SkipballGameTest, SkippedNotesAreNeitherHitNorMissed) {
  Hop("0.5 0, 1 1, 2 3, 4 0, 5 0");
  Game().SkipTime(3 - SongTime());
  Frames(2);
  EXPECT_EQ(Next().timePlay, 4);
  Land(0);
  EXPECT_EQ(Tally::ins->missCount, 0);
  EXPECT_EQ(Tally::ins->perfectCount, 1);
}

// The ball moves as far to the side as the finger does. It must not jump when a finger comes down at another place, or when
// a second finger takes over.
TEST_F(SkipballGameTest, FingerMovesBallWithoutJumps) {
  Hop("6 0, 8 0");
  const glm::vec2 place(270, 80);
  game->input.Press(0, place), Frames(30);
  EXPECT_EQ(Ball().offsetX, 0);
  game->input.Move(0, place + glm::vec2(60, 0)), Frames(30);
  const float x = Ball().offsetX;
  EXPECT_GT(x, 1);
  game->input.Lift(0), Frames(2);
  game->input.Press(0, {100, 80}), Frames(30);
  EXPECT_NEAR(Ball().offsetX, x, 0.001);
  game->input.Press(1, {300, 80}), Frames(2);
  game->input.Lift(0), Frames(30);
  EXPECT_NEAR(Ball().offsetX, x, 0.001);
  game->input.Move(1, {540, 80}), Frames(60);
  EXPECT_NEAR(Ball().offsetX, 5, 0.001) << "the ball must stop at the edge of the road";
  game->input.Move(1, {500, 80}), Frames(30);
  EXPECT_LT(Ball().offsetX, 4) << "the ball must leave the edge as soon as the finger moves back";
}

// The finger may also be above the water, on the stage. Only its sideways movement counts.
TEST_F(SkipballGameTest, FingerSteersFromAnywhereOnTheScreen) {
  Hop("6 0, 8 0");
  game->input.Press(0, {300, 200}), Frames(2);
  game->input.Move(0, {360, 200}), Frames(30);
  const float beside = Ball().offsetX;
  EXPECT_GT(beside, 1);
  game->input.Move(0, {360, 800}), Frames(30);
  EXPECT_NEAR(Ball().offsetX, beside, 0.001);
  game->input.Move(0, {300, 800}), Frames(30);
  EXPECT_NEAR(Ball().offsetX, 0, 0.001);
}

}  // namespace
