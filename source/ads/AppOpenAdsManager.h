#pragma once

#include <string>

#include "core/Singleton.h"
#include "engine/outside/AdNetwork.h"

// The advertisement that greets whoever opens the game or comes back to it. One is kept ready, for some hours.
class AppOpenAdsManager : public Singleton<AppOpenAdsManager> {
 public:
  void AppOpen_LoadAds(const std::function<void()>& loadCb = {});  // it is called only if there is one
  // With `checkFrequency`: not soon after any other advertisement.
  bool AppOpen_IsAdAvailable(bool checkFrequency) const;
  void AppOpen_ShowAdIfAvailable(bool checkFrequency);
  void HoldBack();  // as if one had just been shown

  void OnPause(bool isPaused) override;
  static void Describe(Type<AppOpenAdsManager>&) {}

 private:
  static constexpr int adLifetimeHours = 4;

  void OnEnded(AdResult result);

  std::string placement;
  bool isLoaded = false;
  int64_t loadTime = 0;
  float lastTimeShowAppOpenAd = -1000000;
  int showCount = 0;  // in this run
};
