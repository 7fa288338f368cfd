#include "ads/AppOpenAdsManager.h"

#include <algorithm>

#include "ads/AdsData.h"
#include "ads/AdsManager.h"
#include "ads/FullScreenAd.h"
#include "engine/platform/PlatformServices.h"
#include "tuning/GameConstants.h"

void AppOpenAdsManager::AppOpen_LoadAds(const std::function<void()>& loadCb) {
  const AdsData* data = AdsData::Get();
  if (!data) return;
  placement = data->primary_app_open_ad_id;
  engine->platform.ads->Load(AdKind::APP_OPEN, placement, {this, [this, loadCb](bool isSuccess) {
                                                             if (!isSuccess)
                                                               return Log::Info("no app open ad could be loaded");
                                                             isLoaded = true;
                                                             loadTime = engine->clock.unix;
                                                             if (loadCb) loadCb();
                                                           }});
}

bool AppOpenAdsManager::AppOpen_IsAdAvailable(bool checkFrequency) const {
  if (!isLoaded || engine->clock.unix - loadTime >= adLifetimeHours * 3600) return false;
  if (!checkFrequency) return true;
  float last = lastTimeShowAppOpenAd;
  if (const AdsManager* ads = AdsManager::ins.get())
    last = std::max({last, ads->LastTimeShowAdsFullVideo(), ads->LastTimeShowAdsFullVideo2(), ads->LastTimeShowAdsReward()});
  return AdsManager::Now() - last >= static_cast<float>(GameConstants::MIN_SECONDS_BEFORE_APP_OPEN_AD);
}

void AppOpenAdsManager::AppOpen_ShowAdIfAvailable(bool checkFrequency) {
  const bool mayShow = !FullScreenAd::IsShown() && showCount < GameConstants::MAX_APP_OPEN_ADS;
  if (!mayShow || !AppOpen_IsAdAvailable(checkFrequency)) return;
  isLoaded = false;
  ++showCount;
  FullScreenAd::Instance()->Show(*engine->platform.ads, AdKind::APP_OPEN, placement, {this, &AppOpenAdsManager::OnEnded});
}

void AppOpenAdsManager::OnEnded(AdResult result) {
  if (result != AdResult::FAILED) DelayNextAd();
  AppOpen_LoadAds();
}

void AppOpenAdsManager::DelayNextAd() { lastTimeShowAppOpenAd = AdsManager::Now(); }

void AppOpenAdsManager::OnPause(bool isPaused) {
  if (!isPaused) AppOpen_ShowAdIfAvailable(true);
}

REGISTER_TYPE(AppOpenAdsManager);
