#pragma once

#include <string>

#include "core/Singleton.h"
#include "engine/platform/AdNetwork.h"

// The advertisement that players see when they open the game or return to it. It is loaded in advance, and expires after
// some hours.
class AppOpenAdsManager : public Singleton<AppOpenAdsManager> {
 public:
  void AppOpen_LoadAds(const std::function<void()>& loadCb = {});  // loadCb is only called on success
  // Returns whether an advertisement is loaded and hasn't expired. With `checkFrequency`, also returns false for some time
  // after any other advertisement.
  bool AppOpen_IsAdAvailable(bool checkFrequency) const;
  void AppOpen_ShowAdIfAvailable(bool checkFrequency);
  void DelayNextAd();  // restarts the minimum time until the next advertisement

  void OnPause(bool isPaused) override;
  static void Describe(Type<AppOpenAdsManager>&) {}

 private:
  static constexpr int adLifetimeHours = 4;

  void OnEnded(AdResult result);

  std::string placement;
  bool isLoaded = false;
  int64_t loadTime = 0;
  float lastTimeShowAppOpenAd = -1000000;
  int showCount = 0;  // advertisements shown since the game was started
};
