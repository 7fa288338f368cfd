#include "hud/ZarboGameResult.h"

#include "TestSong.h"
#include "audio/AudioManager2.h"
#include "audio/MusicController.h"
#include "engine/draw/Screen.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/files/Preferences.h"
#include "engine/platform/Fakes.h"
#include "engine/ui/Element.h"
#include "hud/CurtainCall.h"
#include "stage/Character.h"
#include "stage/MapData.h"
#include "state/GameStatic.h"
#include "state/SongPrice.h"
#include "tuning/GameConstants.h"
#include "ui/PictureNumber.h"

namespace {

struct ResultTest : SongTest {
  ZarboGameResult& Result() { return Hud().gGameResult->Need<ZarboGameResult>(); }
  std::string Buttons() {
    std::string shown;
    for (const auto& button :
         {Result().btnHome, Result().btnNext, Result().btnUnlockAndNext, Result().btnReplay, Result().btnUnlockAndReplay})
      if (button->IsActive()) shown += button->name + " ";
    return shown;
  }
};

TEST_F(ResultTest, ShowsAccuracyHitsScoreAndHighScore) {
  Tally& tally = *Tally::ins;
  tally.perfectCount = 20;
  tally.goodCount = 10;
  tally.coolCount = tally.badCount = 2;
  tally.missCount = 6;
  tally.playerNoteCount = 40;
  GameStatic::saveHighScore("low-tide", 2000);
  LevelController::ins->AddScore(1500);
  Hud().ShowResultScreen();
  Wait(0.5);
  EXPECT_EQ(Result().txtHeading->text, "Low Tide · NORMAL · Accuracy:72.5%");
  Hud().gGameResult->Hide();
  Hud().gGameResult->Show();  // its animation hadn't finished, so it begins again
  Wait(5);
  std::string counts;
  for (const Ref<ResultRow>& row : Result().rows) counts += row->number->text + " ";
  EXPECT_EQ(counts, "20 10 2 2 6 ");
  EXPECT_EQ(Result().score->Number(), 1500);
  EXPECT_EQ(Result().txtResult->text, "High score: 2,000  ·  Top 30% player");
  EXPECT_EQ(Result().curtainCall->headline->text, "DRY FEET!");
}

TEST_F(ResultTest, StageStaysBehindPanelAfterRotation) {
  const auto heightAtEdge = [&] {
    const glm::vec2 edge = ToScreen(*Result().curtainCall->edge) * glm::vec4(0, 0, 0, 1);
    return StageCamera::ins->mainCamera->ToWorld(edge).y;
  };
  Hud().ShowResultScreen();
  Wait(2);
  const float before = heightAtEdge();
  game->screen.Resize(540, 1200);
  Frames(2);
  EXPECT_NEAR(heightAtEdge(), before, 0.01);
}

TEST_F(ResultTest, AudienceHopsOnBeatOfFanfareAndThenOfSong) {
  Begin(GameMode::FreePlay, "tutorial");  // much slower than the fanfare
  Tally::ins->perfectCount = Tally::ins->playerNoteCount = 40;
  Hud().onPause.Raise();
  MusicController::ins->SetTimePlayMusic(60);  // the song stands still near its end, so it has no beats of its own
  Frames(1);
  Hud().ShowResultScreen();
  AudioManager2::Instance()->PlayBGMusic(MapData::ins->musicInst);
  const auto& audience = Result().curtainCall->audience;
  std::vector<float> ground;
  for (const auto& spectator : audience) ground.push_back(spectator->position.y);
  std::map<std::string, int> hops;  // for each piece of music
  bool wasHopping = true;
  const Animator& drummer = *MapData::ins->girlFriendPlayer->animator;
  int jerks = 0;
  for (int i = 0; i < 10 * 60; ++i) {
    const float before = drummer.StateProgress();
    Frames(1);
    if (drummer.StateProgress() < before && before < 0.85f) ++jerks;
    bool isHopping = false;
    for (size_t k = 0; k < audience.size(); ++k) isHopping = isHopping || audience[k]->position.y != ground[k];
    if (std::exchange(wasHopping, isHopping) || !isHopping) continue;
    const AudioSource& music = *AudioManager2::Instance()->GetPlayingMusic();
    const double beat = music.Time() * (music.clip->name == "Audio/fanfare-perfect" ? 160 : 90) / 60;
    EXPECT_LT(beat - std::floor(beat), 0.1) << music.clip->name << " at " << music.Time() << " s";
    ++hops[music.clip->name];
  }
  EXPECT_GT(hops["Audio/fanfare-perfect"], 8);
  EXPECT_GT(hops["MusicData/tutorial_Inst"], 4);
  EXPECT_LE(jerks, 1) << "except where the song follows the fanfare, the drummer's movements must last a beat";
}

TEST_F(ResultTest, HatOfTallestSingerFitsScreen) {
  game->preferences.SetText("InUseCharacter", "heron");
  Begin(GameMode::FreePlay, "low-tide");
  Tally::ins->missCount = 40;  // after so many misses, the singer only bobs
  Hud().ShowResultScreen();
  Wait(2);
  EXPECT_LT(game->world.FindObject("Hat")->Need<SpriteRenderer>().WorldBounds().most.y, settings.height);
}

TEST_F(ResultTest, OnlyHigherScoreIsNewHighScore) {
  const std::pair<int, const char*> CASES[] = {{20, "NEW HIGH SCORE  ·  TOP 1% PLAYER"},
                                               {20, "High score: 20  ·  Top 1% player"},
                                               {21, "NEW HIGH SCORE  ·  TOP 1% PLAYER"}};
  Tally::ins->perfectCount = Tally::ins->playerNoteCount = 40;
  for (const auto& [score, told] : CASES) {
    LevelController::ins->currentScore = 0;
    LevelController::ins->AddScore(score);
    Hud().ShowResultScreen();
    Wait(4);
    const Text* badge = Result().newHighScore->GetBelow<Text>();
    EXPECT_EQ(badge ? badge->text : Result().txtResult->text, told);
    Result().isInfoShown = false;
    Hud().gGameResult->Hide();
  }
}

TEST_F(ResultTest, ButtonsDependOnModeAndLockedSongs) {
  struct Case {
    const char* what;
    GameMode mode;
    const char *song, *unlocked, *buttons;
  };
  const Case CASES[] = {
      {"both locked", GameMode::FreePlay, "low-tide", "", "Home UnlockAndNext UnlockAndReplay "},
      {"only the next one locked", GameMode::FreePlay, "low-tide", "low-tide", "Home UnlockAndNext Replay "},
      {"both unlocked", GameMode::FreePlay, "low-tide", "foghorn", "Home Next Replay "},
      {"next week not released", GameMode::FreePlay, "foghorn", "", "Home Next Replay "},
      {"story", GameMode::StoryMode, "low-tide", "", "Next "}};
  GameConstants::MAX_WEEK_IN_GAME = 0;
  for (const Case& won : CASES) {
    if (*won.unlocked) GameStatic::setSongStatus(won.unlocked, 1);
    Begin(won.mode, won.song);
    Hud().ShowResultScreen();
    Frames(2);
    EXPECT_EQ(Buttons(), won.buttons) << won.what;
  }
}

TEST_F(ResultTest, EachAdPaysForOnePlayAndCountsTowardsUnlock) {
  const Song& song = *LevelController::ins->GetCurrentSong();
  GameStatic::setTotalNumberSongUnlock(5);  // so that the next song costs three advertisements
  dynamic_cast<FakeAds&>(*game->platform.ads).mode = FakeAds::Mode::COLLECT;
  GameStatic::setNumberAdsOfSong(song.id, 1);
  Hud().ShowResultScreen();
  Frames(5);
  EXPECT_EQ(Result().txtNumAdsRemainCurrentSong->text, "x2");
  Result().OnClickBtnUnlockAndReplay();
  Wait(0.5);
  EXPECT_EQ(GameStatic::getNumberAdsOfSong(song.id), 2);
  EXPECT_FALSE(SongPrice::IsUnlocked(song));
  EXPECT_FALSE(Hud().BeginToLeave()) << "the song begins again";
}

TEST_F(ResultTest, NoReviewIsRequestedInFirstWeek) {
  const auto& review = dynamic_cast<FakeReview&>(*game->platform.review);
  const std::pair<const char*, int> CASES[] = {{"low-tide", 0}, {"salt-and-ice", 1}, {"silver-scales", 2}};
  for (const auto& [song, asked] : CASES) {
    Begin(GameMode::StoryMode, song);
    Hud().ShowResultScreen();
    Frames(3);
    EXPECT_EQ(review.asked, asked) << song;
  }
}

TEST_F(ResultTest, SongWithoutPriceIsUnlocked) {
  Song song;
  song.id = "free";
  EXPECT_FALSE(SongPrice::IsUnlocked(song));
  song.unlock = true;
  EXPECT_TRUE(SongPrice::IsUnlocked(song));
  song.unlock = false;
  song.IsOnline = true;
  EXPECT_TRUE(SongPrice::IsUnlocked(song)) << "it is an online song that costs 0 advertisements";
}

}  // namespace
