#pragma once

#include <functional>

// Advertisements, as the rest of the game asks for them. Exactly one of the answers comes.
class AdsManager {
 public:
  // Between two screens. `onResult` hears whether one is shown; if so, `onClose` follows it.
  static void ShowAdsAndLoading(bool /*isMain*/, const std::function<void(bool shown)>& onResult,
                                const std::function<void()>& /*onClose*/ = {}) {
    if (onResult) onResult(false);
  }
  static void ShowRewardedAd(const std::function<void()>& /*onSuccess*/, const std::function<void()>& onFail,
                             const std::function<void()>& /*onSkip*/, bool /*hideLoading*/) {
    if (onFail) onFail();
  }
  static bool IsRewardedInterstitialAdReady() { return false; }
  static void ShowRewardedInterstitialAd(const std::function<void()>& /*onSuccess*/, const std::function<void()>& onFail,
                                         const std::function<void()>& /*onSkip*/) {
    if (onFail) onFail();
  }
  static void showBannerView(bool /*force*/) {}
  static void hideBannerView(bool /*force*/) {}
};
