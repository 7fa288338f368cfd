#include "scenes/HomeController.h"

#include "TestSession.h"
#include "engine/platform/Fakes.h"
#include "engine/scene/Scenes.h"
#include "state/PlayerStats.h"
#include "tuning/GameConstants.h"
#include "ui/SceneLoading.h"

namespace {

class HomeTest : public SessionTest {
 protected:
  HomeTest() {
    WriteContent("resources/SceneLoadingCanvas.json", R"({"SceneLoading": {"bg": "Bg"}, "children": [{"name": "Bg"}]})");
    WriteContent("resources/AndroidAdsData.asset.json", R"({"AdsData": {}})");
    WriteContent("scenes/Home.json", R"({"HomeController": {}})");
    for (const char* scene : {"ModeSelect2", "Game"}) WriteContent(std::string("scenes/") + scene + ".json", "{}");
    GameConstants::APP_OPEN_AD_WAIT_SECONDS = 2;
  }

  // Opens the home screen, and returns the seconds until the player can tap it.
  double OpenHome() {
    game->scenes.Load("Home");
    Frames(3);
    const double begin = game->clock.real;
    while (SceneLoading::Instance()->bg->IsActive() && game->clock.real < begin + 10) Frames(1);
    return game->clock.real - begin;
  }
  std::string Enter() {
    game->world.Find<HomeController>()->EnterGame();
    game->world.Find<HomeController>()->EnterGame();
    Frames(2);
    return game->scenes.Name();
  }
  FakeAds& Ads() { return dynamic_cast<FakeAds&>(*game->platform.ads); }
};

TEST_F(HomeTest, OnlyFirstLaunchLeadsStraightIntoSong) {
  const struct {
    int launchesBefore, straight;
    const char* next;
  } CASES[] = {{0, 1, "Game"}, {0, 0, "ModeSelect2"}, {1, 1, "ModeSelect2"}};
  for (const auto& expected : CASES) {
    PlayerStats::OnLaunch();
    PlayerStats::SetNumberTimePlayGame(expected.launchesBefore);
    GameConstants::FIRST_LAUNCH_STRAIGHT_TO_GAME = expected.straight;
    OpenHome();
    EXPECT_EQ(Enter(), expected.next);
    EXPECT_EQ(PlayerStats::GetNumberTimePlayGame(), expected.launchesBefore + 1);
    OpenHome();
    EXPECT_EQ(Enter(), "ModeSelect2");
    EXPECT_EQ(PlayerStats::GetNumberTimePlayGame(), expected.launchesBefore + 1)
        << "a return to the home screen is not a launch";
  }
}

TEST_F(HomeTest, HomeScreenWaitsBrieflyForAppOpenAd) {
  EXPECT_GT(OpenHome(), 3) << "one second for the stage, two for an advertisement that does not come";
  EXPECT_LT(OpenHome(), 0.5);
  PlayerStats::OnLaunch();
  Ads().mode = FakeAds::Mode::ALL_KINDS;
  EXPECT_LT(OpenHome(), 1.5);
  EXPECT_EQ(Ads().shown.size(), 1u);
}

TEST_F(HomeTest, LoadingScreenOfPreviousSceneGoesOn) {
  SceneLoading::Instance()->StartLoading();
  SceneLoading::Instance()->percent = 60;
  game->scenes.Load("Home");
  Frames(3);
  EXPECT_GE(SceneLoading::Instance()->percent, 60);
  Wait(5);
  EXPECT_FALSE(SceneLoading::IsCovering());
}

}  // namespace
