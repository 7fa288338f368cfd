#include "TestGame.h"

#include <csignal>
#include <cstdlib>

#include "ads/BannerAds.h"
#include "ads/BannerArea.h"
#include "hud/HealthBar.h"
#include "online/NetworkConnectionStatus.h"
#include "state/ActiveBoosts.h"
#include "state/GameStatic.h"
#include "state/PlayerStats.h"
#include "tuning/GameConstants.h"

static const int IN_ENGLISH = setenv("LC_ALL", "C.UTF-8", 1);  // tests know what the game says

// A test that waits for what never comes would halt ./check without a word.
static constexpr unsigned LONGEST_TEST = 300;  // seconds: twenty times what the slowest needs on a busy machine

static void GiveUp(int) {
  const testing::TestInfo& test = *testing::UnitTest::GetInstance()->current_test_info();
  fmt::print(stderr, "{}.{} doesn't come to an end\n", test.test_suite_name(), test.name());
  _exit(1);
}
static const auto IMPATIENT = std::signal(SIGALRM, GiveUp);

// What the game knows as long as its program runs. Players begin each run in a new one, tests share theirs.
void TestGame::ForgetLastTest() {
  if (getenv("GTEST_SHARD_INDEX")) alarm(LONGEST_TEST);  // ./check plays them in parts; a debugger may halt one for longer
  GameConstants::SetDefaults();
  GameConstants::IS_TEST_MODE = HealthBar::notDie = NetworkConnectionStatus::isNeededToPlay = false;
  GameStatic::listSongIds.clear();
  PlayerStats::BeginRun();
  BannerAds::BeginRun();
  BannerArea::heightDevideWidth = 0;
  ActiveBoosts::Reset();
}
