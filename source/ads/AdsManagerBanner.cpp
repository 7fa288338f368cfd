// The banner at the bottom of the screen.
#include "ads/AdsManager.h"
#include "ads/BannerArea.h"
#include "core/GameAnalytics.h"
#include "engine/Engine.h"
#include "engine/scene/Scenes.h"
#include "state/LevelController.h"
#include "state/PlayerStats.h"
#include "tuning/GameConstants.h"

static bool HasPlayedEnoughForBanner() {
  return PlayerStats::GetNumberTimePlaySong() >= GameConstants::SONGS_BEFORE_GAME_BANNER;
}

static bool IsInSong() { return LevelController::ins && engine->scenes.Name() == LevelController::GetSceneGameName(); }

void AdsManager::showBannerView(bool checkInGame) {
  if (ins) ins->ShowBanner(checkInGame);
}

void AdsManager::hideBannerView(bool force) {
  if (ins) ins->HideBanner(force);
}

bool AdsManager::HasBannerView() { return ins && ins->bannerView.isRequested && ins->bannerView.IsReady(); }

void AdsManager::ShowBanner(bool checkInGame) {
  const bool mayStayInGame = GameConstants::KEEP_BANNER_IN_GAME >= 1 && HasPlayedEnoughForBanner();
  if (checkInGame && IsInSong() && !mayStayInGame) return Log::Info("Skip show banner ads in game because of config");
  isShowBanner = true;
  if (!bannerView.isRequested) {
    GameAnalytics::SendDesignEvent("Ads:FailedShow:bannerView");
    if (!removeAds) RequestBanner();
    return;
  }
  if (!bannerView.IsReady()) return;  // OnBannerLoaded will show the banner
  AdNetwork& network = bannerView.GetNetwork();
  network.Show(AdKind::BANNER, bannerView.placement, {});
  const glm::vec2 size = network.BannerSize();
  Log::Info("Banner size {}x{}", size.x, size.y);
  if (size.x > 0) BannerArea::heightDevideWidth = size.y / size.x;
}

void AdsManager::HideBanner(bool force) {
  if (!force && (GameConstants::KEEP_BANNER_IN_GAME > 0 || HasPlayedEnoughForBanner())) return;
  isShowBanner = false;
  if (!bannerView.isRequested) return;
  bannerView.GetNetwork().Hide(AdKind::BANNER, bannerView.placement);
  BannerArea::heightDevideWidth = 0;
}

void AdsManager::OnBannerLoaded() {
  if (isShowBanner)
    ShowBanner(true);
  else
    HideBanner(false);
}
