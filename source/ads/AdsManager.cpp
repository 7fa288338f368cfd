#include "ads/AdsManager.h"

#include <utility>

#include "ads/AdsData.h"
#include "ads/BannerArea.h"
#include "core/GameAnalytics.h"
#include "engine/Engine.h"
#include "engine/platform/PlatformServices.h"
#include "engine/scene/SceneObject.h"
#include "state/GameStatic.h"
#include "state/PlayerStats.h"
#include "tuning/GameConstants.h"

// For this many seconds after a rewarded advertisement, no interstitial is shown.
static constexpr float QUIET_AFTER_REWARD = 5;
static constexpr float VOLUME = 0.5f;

float AdsManager::Now() { return static_cast<float>(engine->clock.real); }

void AdsManager::OnWake() {
  if (ins && ins != this) return Object().Destroy();
  ins = this;
  BannerArea::heightDevideWidth = 0;  // a rehearsal can open the game several times in one process
  Object().KeepAcrossScenes();
}

void AdsManager::OnStart() {
  const AdsData* data = AdsData::Get();
  if (!data) return;
  bannerView.placement = data->primary_banner_id;
  interstitialAd.placement = data->primary_full_video_id;
  rewardBasedVideo.placement = data->primary_reward_video_id;
  rewardedInterstitialAd.placement = data->primary_reward_full_id;
  secondInterstitial.placement = data->secondary_full_video_id;
  secondRewarded.placement = data->secondary_full_reward_id;
  Init(*data);
}

void AdsManager::Init(const AdsData& data) {
  engine->platform.ads->Start({.gameId = data.primary_id, .volume = VOLUME}, {this, [this](bool worked) {
                                                                                if (worked) OnPrimaryReady();
                                                                              }});
  engine->platform.otherAds->Start({.gameId = data.SECONDARY_ADS_ID, .isTest = GameConstants::ARE_ADS_TESTS},
                                   {this, [this](bool worked) {
                                      if (worked) OnSecondaryReady();
                                    }});
}

void AdsManager::OnPrimaryReady() {
  removeAds = GameStatic::isRemoveAds();
  if (removeAds) return Request(rewardBasedVideo);
  ShowBanner(false);
  requestPrimaryAds();
}

void AdsManager::OnSecondaryReady() {
  if (removeAds) return;
  Request(secondInterstitial);
  Request(secondRewarded);
}

void AdsManager::requestPrimaryAds() {
  if (removeAds) return;
  Request(interstitialAd);
  Request(rewardBasedVideo);
  Request(rewardedInterstitialAd);
}

void AdsManager::RemoveAdsSuccess() {
  removeAds = true;
  HideBanner(true);
}

// --- loading ---------------------------------------------------------------------------------------------------------

AdNetwork& AdsManager::Ad::GetNetwork() const {
  return network == Network::FIRST ? *engine->platform.ads : *engine->platform.otherAds;
}

// Starts to load an advertisement. After a failure, the next attempt is only made when an advertisement is needed.
void AdsManager::Request(Ad& ad) {
  if (std::exchange(ad.isRequested, true)) return;
  ad.GetNetwork().Load(ad.kind, ad.placement, {this, [this, &ad](bool isLoaded) {
                                                 if (!isLoaded) return OnFailedToLoad(ad);
                                                 if (ad.kind == AdKind::BANNER) OnBannerLoaded();
                                               }});
}

void AdsManager::OnFailedToLoad(Ad& ad) {
  ad.isRequested = false;
  Log::Info("no advertisement of the kind {} could be loaded", ad.name);
  if (ad.network == Network::FIRST) GameAnalytics::SendDesignEvent(std::string("Ads:OnAdFailedToLoad:") + ad.name);
}

// Returns whether enough time has passed since the last advertisement, and the player has played enough songs. Always
// returns false in the first seconds after the start of the game.
bool AdsManager::CanShowInterstitial(bool isMain) const {
  const float sinceLast = Now() - (isMain ? lastTimeShowAdsFullVideo : lastTimeShowAdsFullVideo2);
  const int least = isMain ? GameConstants::MIN_SECONDS_BETWEEN_ADS : GameConstants::MIN_SECONDS_BETWEEN_ADS_2;
  if (sinceLast < static_cast<float>(least) || Now() - lastTimeShowAdsReward < QUIET_AFTER_REWARD) return false;
  return PlayerStats::GetNumberTimePlaySong() >= GameConstants::MIN_SONGS_BEFORE_ADS;
}

REGISTER_TYPE(AdsManager);
