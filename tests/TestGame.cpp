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

static const int IN_ENGLISH = setenv("LC_ALL", "C.UTF-8", 1);  // tests expect the game's English texts

// Resets the game's global state. Players start a new process each time, but all tests share one.
void TestGame::ForgetLastTest() {
  GameConstants::SetDefaults();
  GameConstants::IS_TEST_MODE = HealthBar::notDie = NetworkConnectionStatus::isNeededToPlay = false;
  GameStatic::listSongIds.clear();
  PlayerStats::OnLaunch();
  BannerAds::OnLaunch();
  BannerArea::heightDevideWidth = 0;
  ActiveBoosts::Reset();
}
