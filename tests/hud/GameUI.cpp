#include "hud/GameUI.h"

#include "TestSong.h"
#include "ads/AdsManager.h"
#include "ads/AppOpenAdsManager.h"
#include "audio/MusicController.h"
#include "engine/platform/Fakes.h"
#include "engine/platform/HouseAdCard.h"
#include "engine/touch/Input.h"
#include "engine/ui/Find.h"
#include "hud/MusicTimeBar.h"
#include "hud/ReplayGame.h"
#include "state/PlayerStats.h"
#include "tuning/GameConstants.h"
#include "ui/SettingController.h"

namespace {

using GameUITest = SongTest;

TEST_F(GameUITest, CountdownShowsEachNumberForHalfASecond) {
  Hud().StartGameCount();
  std::string seen;
  for (int i = 0; i < 6; ++i) {
    Wait(0.25);
    seen += Hud().gStartGameCountDown->IsActive() ? "|" : "-";
    for (const auto& figure : Hud().listCountDown)
      if (figure->IsActive()) seen += figure->name;
    Wait(0.25);
  }
  EXPECT_EQ(seen, "||3|2|1|Go-");
}

TEST_F(GameUITest, ScoreLineShowsSongSpeedScoreAndAccuracy) {
  LevelController::ins->currentScore = 1000;
  Tally& tally = *Tally::ins;
  NoteTimeline& notes = *NoteTimeline::ins;
  tally.score = 234;
  tally.missCount = 1;
  tally.perfectCount = 29;
  tally.goodCount = 10;
  notes.boxSpeed = notes.baseBoxSpeed * 1.5f;
  Hud().infoLine = GameUI().infoLine;
  Hud().UpdateScoreInfo();
  EXPECT_EQ(Hud().textInfo->text, "PIER | Low Tide | Speed:x1.5\n Score:1,234 | Misses:1 | Accuracy:91.25%");
  EXPECT_EQ(Hud().txtScore->text, "1,234");
}

TEST_F(GameUITest, HudShowsPartsChosenInSettings) {
  struct Case {
    bool hud, length, duel;
    const char* shown;
  };
  const Case CASES[] = {{true, true, false, "TimeBar HealthBar Score Pause Lesson "},
                        {true, false, false, "HealthBar Score Pause Lesson "},
                        {false, true, false, "Pause Lesson "},
                        {true, true, true, "TimeBar HealthBar Pause Lesson "}};
  for (const Case& wish : CASES) {
    SettingController::IsShowHUD = wish.hud;
    SettingController::IsShowSongLength = wish.length;
    NoteTimeline::ins->isTwoBoppelMode = wish.duel;
    Hud().ApplySetting();
    std::string shown;
    for (const auto& object : Hud().listStartGame)
      if (object->IsActive()) shown += object->name + " ";
    EXPECT_EQ(shown, wish.shown);
  }
}

// The catalogue may give a song an endTime after the end of its music. The time bar must ignore the part without music.
TEST_F(GameUITest, TimeBarOnlyCoversPartThatIsPlayed) {
  MusicController& music = *MusicController::ins;
  Song& song = *music.currentSong;
  const float length = music.musicPlayer->GetLength();
  Wait(3.2);
  for (const float end : {999.0f, 0.0f, length - 5}) {
    song.endTime = end;
    Frames(1);
    const float expected = music.GetCurrentTimePlay() / (end > 0 ? std::min(end, length) : length);
    EXPECT_NEAR(game->world.Find<MusicTimeBar>()->sliderTime->value, expected, 0.001) << end;
  }
  song.endTime = 0;
}

TEST_F(GameUITest, HitLinesReturnToTheirPlacesAfterAnimations) {
  const float home = HitLines::ins->tTapArea->position.y;
  Hud().StartAnimation();
  EXPECT_FALSE(HitLines::ins->tTapArea->IsActive());
  Hud().EndAnimation();
  Wait(0.2);
  Hud().StartAnimation();  // the next line ends this animation at once
  Hud().EndAnimation();
  Wait(0.6);
  EXPECT_TRUE(HitLines::ins->tTapArea->IsActive());
  EXPECT_FLOAT_EQ(HitLines::ins->tTapArea->position.y, home);
}

TEST_F(GameUITest, InvalidInfoLineIsReplacedByDefault) {
  Hud().infoLine = "{song} {level}";
  Hud().UpdateScoreInfo();
  EXPECT_EQ(TakeErrors().size(), 1u);
  EXPECT_EQ(Hud().textInfo->text.find("PIER | Low Tide"), 0u);
}

TEST_F(GameUITest, RevivalIsFreeForNewPlayersAndEarlyLosses) {
  struct Case {
    int launches;
    bool hasBeenUsed;
    float songTime;
    bool isFree;
  };
  const Case CASES[] = {{3, false, 30, true}, {3, true, 30, false}, {4, false, 30, false}, {4, true, 9, true}};
  for (const Case& lost : CASES) {
    PlayerStats::SetNumberTimePlayGame(lost.launches);
    PlayerStats::freeRevivalUsed = lost.hasBeenUsed;
    MusicController::ins->SetTimePlayMusic(lost.songTime);
    Hud().ShowReplayScreen();
    const ReplayGame& offer = Hud().gReplayScreen->Need<ReplayGame>();
    EXPECT_EQ(offer.btnFreeRevival->IsActive(), lost.isFree) << lost.launches << " " << lost.songTime;
    EXPECT_EQ(offer.btnRevival->IsActive(), !lost.isFree);
    EXPECT_EQ(PlayerStats::freeRevivalUsed, lost.hasBeenUsed || lost.isFree);
    Hud().gReplayScreen->Hide();
  }
}

// A revival must stop the countdown of the panel that offers it. Otherwise the countdown would start an advertisement when
// it runs out, and end the game that has just been revived.
TEST_F(GameUITest, RevivalStopsCountdownOfItsOffer) {
  dynamic_cast<FakeAds&>(*game->platform.ads).mode = FakeAds::Mode::ALL_KINDS;
  AdsManager::IsRewardedInterstitialAdReady();  // also loads the advertisement
  Frames(5);
  Hud().ShowReplayScreen();
  EXPECT_TRUE(Hud().gReplayScreen->Need<ReplayGame>().txtCountDown->Object().IsActive());
  Wait(1);
  Hud().gReplayScreen->Need<ReplayGame>().FreeRevival();
  Wait(5);
  EXPECT_TRUE(MusicController::ins->isSongRunning);
  EXPECT_FALSE(Hud().gGameOver->IsActive());
  EXPECT_EQ(LevelController::ins->numRevival, 1);
  EXPECT_EQ(LevelController::ins->currentScore, 0);
}

TEST_F(GameUITest, SkipIsIgnoredOnceRevivalAdIsRequested) {
  auto& ads = dynamic_cast<FakeAds&>(*game->platform.ads);
  ads.mode = FakeAds::Mode::COLLECT;
  Hud().ShowReplayScreen();
  Hud().ShowAdsRewardToRevival();
  Hud().gReplayScreen->Need<ReplayGame>().Skip();  // another finger presses SKIP in the same frame
  EXPECT_FALSE(Hud().gGameOver->IsActive());
  Frames(5);
  EXPECT_EQ(LevelController::ins->numRevival, 1);
}

// During a long advertisement there is no button to press. The game must not take this for an error and show RescueScreen,
// its emergency exit.
TEST_F(GameUITest, LongAdStillRevivesPlayer) {
  auto& ads = dynamic_cast<FakeAds&>(*game->platform.ads);
  ads.mode = FakeAds::Mode::STAY;
  Hud().ShowReplayScreen();
  Hud().ShowAdsRewardToRevival();
  Wait(30);
  ads.open.back()(AdResult::COLLECTED);
  Wait(5);
  EXPECT_TRUE(MusicController::ins->isSongRunning);
  EXPECT_TRUE(FindVisible("Pause"));
}

TEST_F(GameUITest, HouseAdStaysOpenUntilPlayerCollectsReward) {
  Hud().ShowReplayScreen();
  Hud().ShowAdsRewardToRevival();
  for (int i = 0; i < 3; ++i) {
    Wait(10);
    game->input.Press(1, VisibleMiddle(*FindVisible("Joke")));
    Frames(1);
    game->input.Lift(1);
  }
  game->world.Find<HouseAdCard>()->Collect();
  Frames(3);
  EXPECT_FALSE(FindVisible("100%")) << "the percentage of the loading overlay flashes";
  Wait(5);
  EXPECT_TRUE(MusicController::ins->isSongRunning);
}

TEST_F(GameUITest, SongDoesNotStartBehindAd) {
  auto& ads = dynamic_cast<FakeAds&>(*game->platform.ads);
  ads.mode = FakeAds::Mode::STAY;
  AppOpenAdsManager::Instance()->AppOpen_LoadAds([] { AppOpenAdsManager::Instance()->AppOpen_ShowAdIfAvailable(false); });
  Begin(GameMode::FreePlay, "foghorn");
  Wait(10);
  EXPECT_FALSE(MusicController::ins->isSongRunning);
  ads.open.back()(AdResult::CLOSED);
  Wait(4);
  EXPECT_TRUE(MusicController::ins->isSongRunning);
}

// When a player returns to the game, an advertisement may cover the offer of a revival. The offer must not run out behind
// it.
TEST_F(GameUITest, RevivalOfferWaitsBehindAdShownOnReturn) {
  auto& ads = dynamic_cast<FakeAds&>(*game->platform.ads);
  ads.mode = FakeAds::Mode::STAY;
  GameConstants::MIN_SECONDS_BEFORE_APP_OPEN_AD = 0;
  AdsManager::IsRewardedInterstitialAdReady();  // also loads the advertisement
  AppOpenAdsManager::Instance()->AppOpen_LoadAds();
  Frames(5);
  Hud().ShowReplayScreen();
  Wait(1);
  game->Pause(true);
  game->Pause(false);
  Wait(10);
  EXPECT_EQ(ads.shown.back().first, AdKind::APP_OPEN);
  ads.open.back()(AdResult::CLOSED);
  Wait(1);
  EXPECT_TRUE(Hud().gReplayScreen->IsActive());
  EXPECT_FALSE(Hud().gGameOver->IsActive());
}

TEST_F(GameUITest, PlayersPauseOutlastsAdShownOnReturn) {
  auto& ads = dynamic_cast<FakeAds&>(*game->platform.ads);
  ads.mode = FakeAds::Mode::STAY;
  GameConstants::MIN_SECONDS_BEFORE_APP_OPEN_AD = 0;
  AppOpenAdsManager::Instance()->AppOpen_LoadAds();
  Wait(5);
  ASSERT_TRUE(MusicController::ins->isSongRunning);
  game->Pause(true);
  game->Pause(false);
  Frames(5);
  Hud().OnPauseButtonClick(Hud().gPause);  // the advertisement has gone, but its network hasn't reported that yet
  ads.open.back()(AdResult::CLOSED);
  Wait(5);
  EXPECT_FALSE(MusicController::ins->isSongRunning);
}

TEST_F(GameUITest, OnlyFirstExitButtonOfPanelCounts) {
  Hud().ShowGameOverScreen(nullptr);
  EXPECT_TRUE(Hud().BeginToLeave());
  EXPECT_FALSE(Hud().BeginToLeave());
  Hud().ShowResultScreen();
  EXPECT_TRUE(Hud().BeginToLeave());
}

}  // namespace
