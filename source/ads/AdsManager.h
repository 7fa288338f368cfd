#pragma once

#include <functional>
#include <string>

#include "engine/outside/AdNetwork.h"
#include "engine/scene/Component.h"

class AdsData;

// All advertisements of the game, except the one at its start. Two networks are asked, one after the other, and nobody waits
// for one: what neither has ready is not shown. There is one manager for the whole run; without any, the game goes on as if
// no advertisement could be had.
class AdsManager : public Component {
 public:
  static constexpr StartRank START_RANK = StartRank::SERVICE;

  static inline Ref<AdsManager> ins;

  using Call = std::function<void()>;

  // Between two screens. `cb` hears at once whether one is shown; if so, `cbClose` follows when it has ended. Where the
  // player only changes something (isMain false), there is a longer time from one to the next.
  static void ShowAdsAndLoading(bool isMain, const std::function<void(bool isShow)>& cb = {}, const Call& cbClose = {});
  static void ShowAdsThen(bool isMain, const Call& next);  // `next` comes after it, or at once when none is shown

  // Something in return for watching one. Exactly one of the three is called, `failCb` at once when there is none to watch.
  static void ShowRewardedAd(const Call& successCb, const Call& failCb, const Call& skipCb, bool isHideLoading);
  // The same for another kind, which leaves the overlay up for successCb to take down.
  static void ShowRewardedInterstitialAd(const Call& successCb, const Call& failCb, const Call& skipCb);
  static bool IsRewardedInterstitialAdReady();

  // The strip at the lower edge. In a game scene the first may refuse if asked to check, and the second unless it is forced.
  static void showBannerView(bool checkInGame);
  static bool HasBannerView();  // it is shown, or may come at any moment
  static void hideBannerView(bool force);

  void RemoveAdsSuccess();

  // Seconds on the real clock, for whoever keeps a distance to these
  float LastTimeShowAdsFullVideo() const { return lastTimeShowAdsFullVideo; }
  float LastTimeShowAdsFullVideo2() const { return lastTimeShowAdsFullVideo2; }
  float LastTimeShowAdsReward() const { return lastTimeShowAdsReward; }
  static float Now();

  void OnWake() override;
  void OnStart() override;
  static void Describe(Type<AdsManager>&) {}

 private:
  enum class Network { FIRST, SECOND };

  // A place for an advertisement. It is empty, or one is on its way, or ready.
  struct Ad {
    Network network;
    AdKind kind;
    const char* name;  // in reports
    std::string placement = {};
    bool isRequested = false;  // on its way or ready

    AdNetwork& GetNetwork() const;
    bool IsReady() const { return GetNetwork().IsLoaded(kind, placement); }
  };
  struct RewardCalls {
    Call successCb, failCb, skipCb;
    bool isHideLoading;
  };
  using Ended = std::function<void(AdResult)>;

  void Init(const AdsData& data);
  void OnPrimaryReady();
  void OnSecondaryReady();
  void Request(Ad& ad);  // unless one is there or on its way
  void requestPrimaryAds();
  void RequestBanner() { Request(bannerView); }
  void OnFailedToLoad(Ad& ad);

  bool CanShowInterstitial(bool isMain) const;
  void ShowInterstitial(bool isMain, const std::function<void(bool)>& cb, const Call& cbClose);
  void HandleFullScreenClosed(const Call& cbClose);
  static Ad* FirstReady(std::initializer_list<Ad*> ads);
  void Present(Ad& ad, Ended ended);
  void PresentBare(Ad& ad, Ended ended);  // the banner stays, and nobody is told
  void ShowReward(const RewardCalls& calls);
  void TakeReward(AdResult result, const RewardCalls& calls);
  void StampFullScreen() { lastTimeShowAdsFullVideo = lastTimeShowAdsFullVideo2 = Now(); }

  void ShowBanner(bool checkInGame);
  void HideBanner(bool force);
  void OnBannerLoaded();

  Ad bannerView{Network::FIRST, AdKind::BANNER, "BannerView"};
  Ad interstitialAd{Network::FIRST, AdKind::INTERSTITIAL, "Interstitial"};
  Ad rewardBasedVideo{Network::FIRST, AdKind::REWARDED, "rewardBasedVideo"};
  Ad rewardedInterstitialAd{Network::FIRST, AdKind::REWARDED_INTERSTITIAL, "rewardedInterstitialAd"};
  Ad secondInterstitial{Network::SECOND, AdKind::INTERSTITIAL, "second interstitial"};
  Ad secondRewarded{Network::SECOND, AdKind::REWARDED, "second rewarded"};

  bool isShowBanner = false;  // is meant to be seen, once it has arrived
  bool removeAds = false;     // the player has paid for having none but those with a reward
  float lastTimeShowAdsFullVideo = -1000000;
  float lastTimeShowAdsFullVideo2 = 0;
  float lastTimeShowAdsReward = 0;
};
