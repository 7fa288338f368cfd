#include "ads/AdsManager.h"

#include <gmock/gmock.h>

#include "TestGame.h"
#include "ads/AppOpenAdsManager.h"
#include "ads/BannerArea.h"
#include "ads/FullScreenAd.h"
#include "engine/files/Preferences.h"
#include "engine/platform/Fakes.h"
#include "engine/sound/Sound.h"
#include "engine/touch/Input.h"
#include "state/PlayerStats.h"
#include "tuning/GameConstants.h"
#include "ui/AlphaLoading.h"

using testing::ElementsAre;
using testing::IsEmpty;
using Mode = FakeAds::Mode;

namespace {

// An ad network that has only some kinds of advertisements: R(eward), I(nterstitial), S(econd chance), B(anner), O(pening).
struct Network : FakeAds {
  explicit Network(std::string kinds) : FakeAds(Mode::COLLECT), kinds(std::move(kinds)) {}
  std::string kinds;
  bool isBroken = false;

  void Show(AdKind kind, const std::string& placement, Callback<AdResult> ended) override {
    if (isBroken) throw std::runtime_error("it can't be shown");
    FakeAds::Show(kind, placement, std::move(ended));
  }

 protected:
  bool Has(AdKind kind) const override { return kinds.find("BIRSO"[static_cast<int>(kind)]) != kinds.npos; }
};

class AdsManagerTest : public TestGame {
 protected:
  AdsManagerTest() : TestGame(true) {}

  void Begin(const std::string& first, const std::string& second = "") {
    Restart();
    game->platform.ads = std::make_unique<Network>(first);
    game->platform.otherAds = std::make_unique<Network>(second);
    Build(R"({"name": "Ads", "AdsManager": {}})");
    Frames(3);
  }
  Network& First() { return dynamic_cast<Network&>(*game->platform.ads); }
  Network& Second() { return dynamic_cast<Network&>(*game->platform.otherAds); }
  void SetMode(Mode mode) { First().mode = Second().mode = mode; }

  AdsManager::Call Note(const std::string& what) {
    return [this, what] { heard.push_back(what); };
  }
  std::vector<std::string> AskForReward() {
    AdsManager::ShowRewardedAd(Note("success"), Note("fail"), Note("skip"), true);
    Wait(1);
    return std::exchange(heard, {});
  }
  // Shows an advertisement that stays open until Tell reports how it ended.
  void BeginToWatch() {
    Begin("R");
    SetMode(Mode::STAY);
    AskForReward();
  }
  void Tell(const std::vector<AdResult>& results) {
    for (const AdResult result : results) {
      First().open.back()(result);
      Frames(2);
    }
  }
  void Touch() {
    game->input.Press(1, {10, 10});
    Frames(1);
    game->input.Lift(1);
  }
  void Minutes(int minutes) { Frames(minutes * 180, 1.0 / 3); }

  bool AskBetweenScreens(bool isMain) {
    bool isShown = false;
    AdsManager::ShowAdsAndLoading(isMain, [&](bool shown) { isShown = shown; });
    Frames(3);
    return isShown;
  }

  std::vector<std::string> heard;
};

// `first` and `second` are the kinds of advertisements that the two networks have: R(eward), I(nterstitial). If neither has
// a rewarded one, the game shows an interstitial. Closing that earns the reward, so Mode::SKIP leads to "success".
TEST_F(AdsManagerTest, ARewardEndsInExactlyOneWay) {
  const struct {
    std::string first, second;
    Mode mode;
    std::string heard;
  } CASES[] = {
      {"RI", "RI", Mode::COLLECT, "success"}, {"R", "", Mode::SKIP, "skip"},    {"R", "", Mode::FAIL, "fail"},
      {"I", "R", Mode::SKIP, "skip"},         {"I", "", Mode::SKIP, "success"}, {"", "I", Mode::FAIL, "fail"},
      {"", "", Mode::COLLECT, "fail"},
  };
  for (const auto& expected : CASES) {
    Begin(expected.first, expected.second);
    SetMode(expected.mode);
    const std::string name = expected.first + "/" + expected.second + " " + expected.heard;
    EXPECT_THAT(AskForReward(), ElementsAre(expected.heard)) << name;
    EXPECT_FALSE(AlphaLoading::IsOpen()) << name;
    EXPECT_THAT(AskForReward(), ElementsAre(expected.heard)) << name << ": there must be a next one";
  }
}

TEST_F(AdsManagerTest, ARewardIsGivenOnceAfterHoweverLongAnAdvertisement) {
  BeginToWatch();
  Touch();  // a tap before the advertisement appears
  Minutes(10);
  EXPECT_TRUE(AlphaLoading::IsOpen());
  EXPECT_THAT(heard, IsEmpty());
  Tell({AdResult::COLLECTED, AdResult::SKIPPED, AdResult::COLLECTED});
  EXPECT_THAT(heard, ElementsAre("success"));
}

TEST_F(AdsManagerTest, TheGameIsSilentDuringAnAdvertisement) {
  const auto isOverridden = [this] {
    game->sound.Record(true);
    Frames(2);
    return game->sound.Recorded().empty();
  };
  BeginToWatch();
  EXPECT_TRUE(isOverridden());
  game->Pause(true);   // the player taps the advertisement, which opens another app ...
  game->Pause(false);  // ... and comes back to the game
  EXPECT_TRUE(isOverridden());
  Tell({AdResult::COLLECTED});
  EXPECT_FALSE(isOverridden());
}

TEST_F(AdsManagerTest, TwoTouchesThatReachTheGameSayThatNoAdvertisementIsThere) {
  BeginToWatch();
  game->input.laneKeys["D"] = {10, 10};
  game->input.PressKey("D");
  Minutes(1);
  EXPECT_TRUE(FullScreenAd::IsShown()) << "keys reach the game through it";
  Touch();
  Minutes(1);
  EXPECT_THAT(heard, IsEmpty()) << "it may have been slow to come";
  Touch();
  Wait(1);
  EXPECT_THAT(heard, ElementsAre("fail"));
  EXPECT_FALSE(FullScreenAd::IsShown() || AlphaLoading::IsOpen());
}

TEST_F(AdsManagerTest, ANetworkThatBreaksDownHasFailed) {
  Begin("R");
  First().isBroken = true;
  EXPECT_THAT(AskForReward(), ElementsAre("fail"));
  EXPECT_EQ(TakeErrors().size(), 1u);
  EXPECT_FALSE(FullScreenAd::IsShown() || AlphaLoading::IsOpen());
}

TEST_F(AdsManagerTest, ARewardThatIsToldOfTooLateIsGivenToWhoeverAsksNext) {
  for (const AdResult late : {AdResult::COLLECTED, AdResult::SKIPPED}) {
    BeginToWatch();
    for (int touch = 0; touch < 2; ++touch) Wait(6), Touch();
    Wait(1);
    Tell({late, AdResult::COLLECTED});
    EXPECT_THAT(std::exchange(heard, {}), ElementsAre("fail"));
    SetMode(Mode::SKIP);
    EXPECT_THAT(AskForReward(), ElementsAre(late == AdResult::COLLECTED ? "success" : "skip"));
    EXPECT_THAT(AskForReward(), ElementsAre("skip"));
  }
}

TEST_F(AdsManagerTest, ASecondChanceLeavesTheOverlayToWhoeverWins) {
  Begin("S");
  EXPECT_TRUE(AdsManager::IsRewardedInterstitialAdReady());
  AdsManager::ShowRewardedInterstitialAd(Note("success"), Note("fail"), Note("skip"));
  AdsManager::ShowRewardedInterstitialAd(Note("success"), Note("fail"), Note("skip"));  // a second finger taps, too
  Wait(1);
  EXPECT_THAT(heard, ElementsAre("fail", "success"));
  EXPECT_TRUE(AlphaLoading::IsOpen());
}

TEST_F(AdsManagerTest, NobodyIsInterruptedTooOften) {
  Begin("RI");
  const struct {
    double time;
    bool isMain, isShown;
  } CASES[] = {{4, true, false},   {6, true, true},   {9, true, false},  {12, true, true},
               {30, false, false}, {73, false, true}, {90, false, false}};
  for (const auto& expected : CASES) {
    game->clock.real = expected.time;
    EXPECT_EQ(AskBetweenScreens(expected.isMain), expected.isShown) << expected.time;
  }
  game->clock.real = 200;
  AskForReward();
  EXPECT_FALSE(AskBetweenScreens(true));
  game->clock.real = 300;
  GameConstants::MIN_SONGS_BEFORE_ADS = 1;
  EXPECT_FALSE(AskBetweenScreens(true));
  PlayerStats::IncreaseNumberTimePlaySong();
  EXPECT_TRUE(AskBetweenScreens(true));
}

TEST_F(AdsManagerTest, TheFirstNetworkIsAskedAgainAfterEachTurnOfTheSecond) {
  Begin("", "RI");
  EXPECT_FALSE(First().settings.gameId.empty() && Second().settings.gameId.empty());
  First().kinds = "RI";
  game->clock.real = 100;
  AskForReward();
  game->clock.real = 200;
  AskBetweenScreens(true);
  EXPECT_EQ(Second().shown.size(), 2u);
  game->clock.real = 300;
  AskForReward();
  game->clock.real = 400;
  AskBetweenScreens(true);
  EXPECT_EQ(First().shown.size(), 2u);
}

TEST_F(AdsManagerTest, TheWayBetweenScreensIsAlwaysFreeAgain) {
  Begin("I");
  game->clock.real = 10;
  SetMode(Mode::FAIL);  // the loaded advertisement can't be shown after all
  AdsManager::ShowAdsAndLoading(true, [&](bool shown) { heard.push_back(shown ? "shown" : "none"); }, Note("closed"));
  EXPECT_THAT(heard, ElementsAre("shown"));
  Wait(1);
  EXPECT_THAT(heard, ElementsAre("shown", "closed"));
  EXPECT_FALSE(AlphaLoading::IsOpen());
}

TEST_F(AdsManagerTest, WhoeverPaidForItSeesOnlyWhatGivesARewardBack) {
  game->preferences.SetInt("remove_ads", 1);
  game->preferences.Save();
  Begin("RIB");
  game->clock.real = 100;
  EXPECT_FALSE(AskBetweenScreens(true));
  EXPECT_THAT(AskForReward(), ElementsAre("success"));
  EXPECT_EQ(BannerArea::heightDevideWidth, 0);
}

TEST_F(AdsManagerTest, ScreensKeepRoomForTheBanner) {
  const SceneObject& canvas = Build(R"({"Canvas": {}, "children": [
      {"name": "List", "anchor": "stretch", "size": [0, 0]},
      {"name": "Area", "anchor": "stretch-bottom", "size": [0, 0], "BannerArea": {"listReposition": ["../List"]}}]})");
  Frames(1);
  EXPECT_EQ(canvas.Child("Area")->Extent().y, 10);
  BannerArea::heightDevideWidth = 170.0f / 1080;
  Frames(1);
  const float room = 10 + 640 * 170.0f / 1080;
  EXPECT_NEAR(canvas.Child("Area")->Extent().y, room, 0.01);
  EXPECT_NEAR(canvas.Child("List")->Extent().y, canvas.Extent().y - room, 0.01);
}

TEST_F(AdsManagerTest, AGreetingIsFreshAndRare) {
  Begin("O");
  AppOpenAdsManager& greetings = *AppOpenAdsManager::Instance();
  const auto comeBackAfter = [&](double seconds) {
    const size_t before = First().shown.size();
    game->clock.real += seconds;
    game->clock.unix += static_cast<int64_t>(seconds);
    game->Pause(true);
    game->Pause(false);
    Frames(3);
    return First().shown.size() > before;
  };
  greetings.AppOpen_LoadAds(Note("loaded"));
  Frames(1);
  EXPECT_THAT(heard, ElementsAre("loaded"));
  EXPECT_FALSE(comeBackAfter(5)) << "the run has just begun";
  EXPECT_TRUE(comeBackAfter(6));
  EXPECT_FALSE(comeBackAfter(6)) << "there was one";
  EXPECT_FALSE(comeBackAfter(4 * 3600)) << "it is old by now";
  greetings.AppOpen_LoadAds();
  Frames(1);
  GameConstants::MAX_APP_OPEN_ADS = 1;
  EXPECT_FALSE(comeBackAfter(60));
}

TEST_F(AdsManagerTest, AGreetingNeverLiesOverAnotherAdvertisement) {
  Begin("RO");
  SetMode(Mode::STAY);
  AppOpenAdsManager::Instance()->AppOpen_LoadAds();
  const auto comeBack = [&] {
    Wait(20);
    game->Pause(true);
    game->Pause(false);
    return FullScreenAd::IsShown();
  };
  AdsManager::ShowRewardedAd({}, {}, {}, true);
  comeBack();
  EXPECT_EQ(First().open.size(), 1u);
  Tell({AdResult::SKIPPED});
  EXPECT_TRUE(comeBack());
  EXPECT_EQ(First().open.size(), 2u);
  EXPECT_THAT(AskForReward(), ElementsAre("fail")) << "nor does another one over a greeting";
}

}  // namespace
