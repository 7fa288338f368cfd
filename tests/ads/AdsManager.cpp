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

// An ad network that has only some kinds of advertisements: B (banner), I (interstitial), R (rewarded), S (rewarded
// interstitial), O (app open).
struct Network : FakeAds {
  explicit Network(std::string kinds) : FakeAds(Mode::COLLECT), kinds(std::move(kinds)) {}
  std::string kinds;
  bool isBroken = false;

  void Show(AdKind kind, const std::string& placement, Callback<AdResult> ended) override {
    if (isBroken) throw std::runtime_error("the advertisement can't be shown");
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

  AdsManager::Call Record(const std::string& what) {
    return [this, what] { called.push_back(what); };
  }
  std::vector<std::string> RequestReward() {
    AdsManager::ShowRewardedAd(Record("success"), Record("fail"), Record("skip"), true);
    Wait(1);
    return std::exchange(called, {});
  }
  // Shows an advertisement that stays open until Report says how it ended.
  void BeginToWatch() {
    Begin("R");
    SetMode(Mode::STAY);
    RequestReward();
  }
  void Report(const std::vector<AdResult>& results) {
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

  bool RequestInterstitial(bool isMain) {
    bool isShown = false;
    AdsManager::ShowAdsAndLoading(isMain, [&](bool shown) { isShown = shown; });
    Frames(3);
    return isShown;
  }

  std::vector<std::string> called;
};

// `first` and `second` are the kinds of advertisements that the two networks have: R(eward), I(nterstitial). If neither has
// a rewarded one, the game shows an interstitial. Closing that earns the reward, so Mode::SKIP leads to "success".
TEST_F(AdsManagerTest, RewardedAdCallsExactlyOneCallback) {
  const struct {
    std::string first, second;
    Mode mode;
    std::string called;
  } CASES[] = {
      {"RI", "RI", Mode::COLLECT, "success"}, {"R", "", Mode::SKIP, "skip"},    {"R", "", Mode::FAIL, "fail"},
      {"I", "R", Mode::SKIP, "skip"},         {"I", "", Mode::SKIP, "success"}, {"", "I", Mode::FAIL, "fail"},
      {"", "", Mode::COLLECT, "fail"},
  };
  for (const auto& expected : CASES) {
    Begin(expected.first, expected.second);
    SetMode(expected.mode);
    const std::string name = expected.first + "/" + expected.second + " " + expected.called;
    EXPECT_THAT(RequestReward(), ElementsAre(expected.called)) << name;
    EXPECT_FALSE(AlphaLoading::IsOpen()) << name;
    EXPECT_THAT(RequestReward(), ElementsAre(expected.called)) << name << ": the next advertisement must be loaded";
  }
}

TEST_F(AdsManagerTest, LongAdGivesItsRewardOnlyOnce) {
  BeginToWatch();
  Touch();  // a tap before the advertisement appears
  Minutes(10);
  EXPECT_TRUE(AlphaLoading::IsOpen());
  EXPECT_THAT(called, IsEmpty());
  Report({AdResult::COLLECTED, AdResult::SKIPPED, AdResult::COLLECTED});
  EXPECT_THAT(called, ElementsAre("success"));
}

TEST_F(AdsManagerTest, GameIsSilentDuringAd) {
  const auto isSilent = [this] {
    game->sound.Record(true);
    Frames(2);
    return game->sound.Recorded().empty();
  };
  BeginToWatch();
  EXPECT_TRUE(isSilent());
  game->Pause(true);   // the player taps the advertisement, which opens another app
  game->Pause(false);  // the player comes back to the game
  EXPECT_TRUE(isSilent());
  Report({AdResult::COLLECTED});
  EXPECT_FALSE(isSilent());
}

TEST_F(AdsManagerTest, TwoTouchesOnGameEndTheWaitForAd) {
  BeginToWatch();
  game->input.laneKeys["D"] = {10, 10};
  game->input.PressKey("D");
  Minutes(1);
  EXPECT_TRUE(FullScreenAd::IsShown()) << "keys must not end the wait: they reach the game even during an advertisement";
  Touch();
  Minutes(1);
  EXPECT_THAT(called, IsEmpty()) << "a single touch must not end the wait: the advertisement may appear late";
  Touch();
  Wait(1);
  EXPECT_THAT(called, ElementsAre("fail"));
  EXPECT_FALSE(FullScreenAd::IsShown() || AlphaLoading::IsOpen());
}

TEST_F(AdsManagerTest, ExceptionOfNetworkCountsAsFailure) {
  Begin("R");
  First().isBroken = true;
  EXPECT_THAT(RequestReward(), ElementsAre("fail"));
  EXPECT_EQ(TakeErrors().size(), 1u);
  EXPECT_FALSE(FullScreenAd::IsShown() || AlphaLoading::IsOpen());
}

TEST_F(AdsManagerTest, LateRewardIsGivenAtNextRequest) {
  for (const AdResult late : {AdResult::COLLECTED, AdResult::SKIPPED}) {
    BeginToWatch();
    for (int touch = 0; touch < 2; ++touch) Wait(6), Touch();
    Wait(1);
    Report({late, AdResult::COLLECTED});
    EXPECT_THAT(std::exchange(called, {}), ElementsAre("fail"));
    SetMode(Mode::SKIP);
    EXPECT_THAT(RequestReward(), ElementsAre(late == AdResult::COLLECTED ? "success" : "skip"));
    EXPECT_THAT(RequestReward(), ElementsAre("skip"));
  }
}

TEST_F(AdsManagerTest, RewardedInterstitialKeepsOverlayOpenAfterReward) {
  Begin("S");
  EXPECT_TRUE(AdsManager::IsRewardedInterstitialAdReady());
  AdsManager::ShowRewardedInterstitialAd(Record("success"), Record("fail"), Record("skip"));
  AdsManager::ShowRewardedInterstitialAd(Record("success"), Record("fail"), Record("skip"));  // a second tap on the button
  Wait(1);
  EXPECT_THAT(called, ElementsAre("fail", "success"));
  EXPECT_TRUE(AlphaLoading::IsOpen());
}

TEST_F(AdsManagerTest, InterstitialsNeedPausesAndPlayedSongs) {
  Begin("RI");
  const struct {
    double time;
    bool isMain, isShown;
  } CASES[] = {{4, true, false},   {6, true, true},   {9, true, false},  {12, true, true},
               {30, false, false}, {73, false, true}, {90, false, false}};
  for (const auto& expected : CASES) {
    game->clock.real = expected.time;
    EXPECT_EQ(RequestInterstitial(expected.isMain), expected.isShown) << expected.time;
  }
  game->clock.real = 200;
  RequestReward();
  EXPECT_FALSE(RequestInterstitial(true));
  game->clock.real = 300;
  GameConstants::MIN_SONGS_BEFORE_ADS = 1;
  EXPECT_FALSE(RequestInterstitial(true));
  PlayerStats::IncreaseNumberTimePlaySong();
  EXPECT_TRUE(RequestInterstitial(true));
}

TEST_F(AdsManagerTest, FirstNetworkIsUsedAgainOnceItHasAds) {
  Begin("", "RI");
  EXPECT_FALSE(First().settings.gameId.empty() && Second().settings.gameId.empty());
  First().kinds = "RI";
  game->clock.real = 100;
  RequestReward();
  game->clock.real = 200;
  RequestInterstitial(true);
  EXPECT_EQ(Second().shown.size(), 2u);
  game->clock.real = 300;
  RequestReward();
  game->clock.real = 400;
  RequestInterstitial(true);
  EXPECT_EQ(First().shown.size(), 2u);
}

TEST_F(AdsManagerTest, CloseCallbackIsCalledEvenIfInterstitialFails) {
  Begin("I");
  game->clock.real = 10;
  SetMode(Mode::FAIL);  // the loaded advertisement can't be shown after all
  AdsManager::ShowAdsAndLoading(true, [&](bool shown) { called.push_back(shown ? "shown" : "none"); }, Record("closed"));
  EXPECT_THAT(called, ElementsAre("shown"));
  Wait(1);
  EXPECT_THAT(called, ElementsAre("shown", "closed"));
  EXPECT_FALSE(AlphaLoading::IsOpen());
}

TEST_F(AdsManagerTest, PlayersWhoPaidOnlySeeRewardedAds) {
  game->preferences.SetInt("remove_ads", 1);
  game->preferences.Save();
  Begin("RIB");
  game->clock.real = 100;
  EXPECT_FALSE(RequestInterstitial(true));
  EXPECT_THAT(RequestReward(), ElementsAre("success"));
  EXPECT_EQ(BannerArea::heightDevideWidth, 0);
}

TEST_F(AdsManagerTest, BannerAreaMakesRoomForBanner) {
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

TEST_F(AdsManagerTest, AppOpenAdIsLimitedByAgeIntervalAndNumber) {
  Begin("O");
  AppOpenAdsManager& appOpenAds = *AppOpenAdsManager::Instance();
  const auto comeBackAfter = [&](double seconds) {
    const size_t before = First().shown.size();
    game->clock.real += seconds;
    game->clock.unix += static_cast<int64_t>(seconds);
    game->Pause(true);
    game->Pause(false);
    Frames(3);
    return First().shown.size() > before;
  };
  appOpenAds.AppOpen_LoadAds(Record("loaded"));
  Frames(1);
  EXPECT_THAT(called, ElementsAre("loaded"));
  EXPECT_FALSE(comeBackAfter(5)) << "no advertisement may appear right after the start";
  EXPECT_TRUE(comeBackAfter(6));
  EXPECT_FALSE(comeBackAfter(6)) << "the previous one was shown only 6 seconds ago";
  EXPECT_FALSE(comeBackAfter(4 * 3600)) << "the loaded advertisement has expired";
  appOpenAds.AppOpen_LoadAds();
  Frames(1);
  GameConstants::MAX_APP_OPEN_ADS = 1;
  EXPECT_FALSE(comeBackAfter(60));
}

TEST_F(AdsManagerTest, AppOpenAdNeverCoversAnotherAd) {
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
  Report({AdResult::SKIPPED});
  EXPECT_TRUE(comeBack());
  EXPECT_EQ(First().open.size(), 2u);
  EXPECT_THAT(RequestReward(), ElementsAre("fail")) << "no other advertisement may cover the app open ad";
}

}  // namespace
