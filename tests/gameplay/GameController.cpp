#include "gameplay/GameController.h"

#include "ControllerFixture.h"
#include "ads/AppOpenAdsManager.h"
#include "engine/draw/Screen.h"
#include "engine/platform/Fakes.h"
#include "engine/platform/HouseAdCard.h"
#include "tuning/GameConstants.h"
#include "ui/CommonPopup.h"

namespace {

using State = GameController::GameState;

class GameControllerTest : public ControllerFixture {
 protected:
  // Waits for the first sound of the song, and returns the seconds until then.
  double WaitForMusic() {
    int frames = 0;
    for (; frames < 600 && !(IsPlaying() && SongTime() >= 0); ++frames) Frames(1);
    return frames / 60.0;
  }
};

TEST_F(GameControllerTest, MusicStartsAfterThreeSecondsAtAnyNoteSpeed) {
  for (const float speed : {8.0f, 3.2f}) {
    GameConstants::BASE_BOX_SPEED = speed;
    Begin("1 2");
    EXPECT_NEAR(WaitForMusic(), 3, 0.06) << speed;
  }
}

// A pause during the count-in starts it again. However often the player pauses and resumes, only one count-in may run.
TEST_F(GameControllerTest, PauseDuringCountInRestartsIt) {
  Begin("1 2");
  Frames(30);
  Game().PauseGame();
  Wait(4);
  EXPECT_EQ(Game().gameState, State::PAUSE);
  Game().ResumeGame();
  Frames(30);
  Game().PauseGame();
  Game().ResumeGame();
  EXPECT_NEAR(WaitForMusic(), 3, 0.06);
  Game().ResumeGame();  // there is nothing to resume
  EXPECT_TRUE(IsPlaying());
}

// Players often pause before they turn their phone. So the stage must adapt to the new screen during the pause.
TEST_F(GameControllerTest, StageAdaptsToScreenRotationDuringPause) {
  Play("1 2");
  Game().PauseGame();
  game->screen.Resize(540, 1200);
  Frames(2);
  EXPECT_NEAR(StageCamera::ins->mainCamera->size, 3.2 * 1200 / 540, 0.001);
}

TEST_F(GameControllerTest, ReturnToGameEndsAutomaticPauseButNotPlayersPause) {
  Begin("1 2");
  Frames(30);
  game->Pause(true);
  Wait(4);
  EXPECT_FALSE(IsPlaying()) << "the song must not run in the background";
  game->Pause(false);
  EXPECT_NEAR(WaitForMusic(), 3, 0.06);
  game->Pause(true);
  EXPECT_EQ(Game().gameState, State::PAUSE);
  game->Pause(false);
  Wait(3.2);
  EXPECT_TRUE(IsPlaying());
  Game().PauseGame();
  game->Pause(true);
  game->Pause(false);
  Wait(4);
  EXPECT_EQ(Game().gameState, State::PAUSE);
}

// An ad network that only has the kind of advertisement that is shown when players return to the game. Each one stays until
// it is closed.
struct OnlyAppOpenAds : FakeAds {
 protected:
  bool Has(AdKind kind) const override { return kind == AdKind::APP_OPEN; }
};

TEST_F(GameControllerTest, SongStaysPausedBehindAdShownOnReturn) {
  // Replaces the usual ad network, but keeps it until the end of the test, because the game still refers to it.
  const auto usual = std::exchange(game->platform.ads, std::make_unique<OnlyAppOpenAds>());
  GameConstants::MIN_SECONDS_BEFORE_APP_OPEN_AD = 0;
  AppOpenAdsManager::Instance()->AppOpen_LoadAds();
  Play("1 2");
  game->Pause(true);
  game->Pause(false);
  Wait(5);
  EXPECT_EQ(Game().gameState, State::PAUSE);
  game->world.Find<HouseAdCard>()->Collect();
  Wait(3.2);
  EXPECT_TRUE(IsPlaying());
}

TEST_F(GameControllerTest, SongPausedByTutorialResumesWhenNoteIsTouched) {
  Play("1 2");
  PlayTo(1);
  Game().PauseTutorial();
  const float time = SongTime(), height = Notes().front()->Object().WorldPosition().y;
  Wait(2);
  EXPECT_EQ(Notes().front()->Object().WorldPosition().y, height);
  Game().onTouchBox.Add(&Game(), [](BoxBase*) { Game().ResumeTutorial(); });
  Tap(2);
  EXPECT_EQ(Tally::ins->perfectCount, 1);
  EXPECT_TRUE(IsPlaying());
  EXPECT_NEAR(SongTime(), time, 0.06);
}

TEST_F(GameControllerTest, TutorialPauseContinuesAfterPlayersPause) {
  Play("1 2, 9 0");
  PlayTo(0.5);
  Game().PauseTutorial();
  Game().PauseGame(), Game().PauseGame();
  Game().ResumeGame();
  EXPECT_EQ(Game().gameState, State::PAUSE_TUTORIAL);
  Game().PauseGame();
  Game().ResumeTutorial();  // ends the lesson's pause, but not the player's
  Wait(1);
  EXPECT_EQ(Game().gameState, State::PAUSE);
  Game().ResumeGame();
  Wait(3.2);
  EXPECT_TRUE(IsPlaying());
}

// If a song can't be loaded, a message must lead back to the home screen. Otherwise the player would wait behind the loading
// overlay forever.
TEST_F(GameControllerTest, FailedSongShowsMessageThatLeadsHome) {
  const std::function<void(Song&)> FAULTS[] = {
      [](Song& song) { song.hasVocal = false; },  // now the game looks for another music file
      [](Song& song) { song.fileId = "nothing"; },
      [](Song& song) { song.id = "nowhere"; },
  };
  const Song intact = TestedSong();
  Song& song = TestedSong();
  for (const auto& fault : FAULTS) {
    Begin("1 2", GameMode::StoryMode);
    fault(song);
    game->scenes.Load("Game");
    Wait(1);
    EXPECT_FALSE(TakeErrors().empty());
    ASSERT_TRUE(CommonPopup::ins->container->IsActive());
    CommonPopup::ins->OnClickButton(0);
    Wait(1.2);
    EXPECT_EQ(game->scenes.Name(), "Home");
    song = intact;
  }
}

}  // namespace
