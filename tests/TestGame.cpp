#include "TestGame.h"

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

// What the game knows as long as its program runs. Players begin each run in a new one, tests share theirs.
void TestGame::ForgetLastTest() {
  GameConstants::SetDefaults();
  GameConstants::IS_TEST_MODE = HealthBar::notDie = NetworkConnectionStatus::isNeededToPlay = false;
  GameStatic::listSongIds.clear();
  PlayerStats::BeginRun();
  BannerAds::BeginRun();
  BannerArea::heightDevideWidth = 0;
  ActiveBoosts::Reset();
}
