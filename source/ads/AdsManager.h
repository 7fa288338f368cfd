#pragma once

#include <functional>
#include <string>

#include "engine/platform/AdNetwork.h"
#include "engine/scene/Component.h"

class AdsData;

// Shows all advertisements of the game, except the one that appears when the game is opened (AppOpenAdsManager). Uses two
// networks, and only shows advertisements that are already loaded, so the game never waits for one to load. One instance
// lives for the whole run. Without an instance, the game behaves as if no advertisement were available.
class AdsManager : public Component {
 public:
  static constexpr StartRank START_RANK = StartRank::SERVICE;

  static inline Ref<AdsManager> ins;

  using Call = std::function<void()>;

  // Shows an interstitial if one is loaded and enough time has passed since the previous one; with `isMain`, less time is
  // needed. `cb` is called immediately, with true if an interstitial is shown. `cbClose` is called when the interstitial has
  // ended.
  static void ShowAdsAndLoading(bool isMain, const std::function<void(bool isShow)>& cb = {}, const Call& cbClose = {});
  // Calls `next` after the interstitial, or immediately if none is shown.
  static void ShowAdsThen(bool isMain, const Call& next);

  // Shows an advertisement that earns a reward, and calls exactly one of the three callbacks when it has ended. If there is
  // no advertisement to show, calls `failCb` immediately. If `isHideLoading` is false and the reward is earned, the loading
  // overlay stays open, and `successCb` must close it.
  static void ShowRewardedAd(const Call& successCb, const Call& failCb, const Call& skipCb, bool isHideLoading);
  // Like ShowRewardedAd with `isHideLoading` false, but shows a rewarded interstitial.
  static void ShowRewardedInterstitialAd(const Call& successCb, const Call& failCb, const Call& skipCb);
  static bool IsRewardedInterstitialAdReady();

  // Shows the banner at the bottom of the screen. If `checkInGame` is true, does nothing during a song, unless remote values
  // allow banners during songs.
  static void showBannerView(bool checkInGame);
  static bool HasBannerView();  // true if a banner is loaded, even if it is hidden
  // Hides the banner. Without `force`, the banner stays for players who have played enough songs, or if a remote value says
  // so.
  static void hideBannerView(bool force);

  void RemoveAdsSuccess();

  // The time at which an interstitial was last shown or a reward was last earned, in seconds of the real clock. Before the
  // first advertisement, LastTimeShowAdsFullVideo() is a time long ago, so that an interstitial with `isMain` can be shown
  // early, and LastTimeShowAdsFullVideo2() is 0, so that other interstitials have to wait.
  float LastTimeShowAdsFullVideo() const { return lastTimeShowAdsFullVideo; }
  float LastTimeShowAdsFullVideo2() const { return lastTimeShowAdsFullVideo2; }
  float LastTimeShowAdsReward() const { return lastTimeShowAdsReward; }  // the last rewarded advertisement, even if skipped
  static float Now();

  void OnWake() override;
  void OnStart() override;
  static void Describe(Type<AdsManager>&) {}

 private:
  enum class Network { FIRST, SECOND };

  // An ad placement. It is empty, loading or ready.
  struct Ad {
    Network network;
    AdKind kind;
    const char* name;  // for analytics
    std::string placement = {};
    bool isRequested = false;  // true while the advertisement is loading or ready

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
  void Request(Ad& ad);  // loads an advertisement, unless one is loading or ready
  void requestPrimaryAds();
  void RequestBanner() { Request(bannerView); }
  void OnFailedToLoad(Ad& ad);

  bool CanShowInterstitial(bool isMain) const;
  void ShowInterstitial(bool isMain, const std::function<void(bool)>& cb, const Call& cbClose);
  void HandleFullScreenClosed(const Call& cbClose);
  static Ad* FirstReady(std::initializer_list<Ad*> ads);
  void Present(Ad& ad, Ended ended);  // calls StartAd, hides the banner, and sends an analytics event
  void StartAd(Ad& ad, Ended ended);
  void ShowReward(const RewardCalls& calls);
  void TakeReward(AdResult result, const RewardCalls& calls);
  void SetFullScreenTimes() { lastTimeShowAdsFullVideo = lastTimeShowAdsFullVideo2 = Now(); }

  void ShowBanner(bool checkInGame);
  void HideBanner(bool force);
  void OnBannerLoaded();

  Ad bannerView{Network::FIRST, AdKind::BANNER, "BannerView"};
  Ad interstitialAd{Network::FIRST, AdKind::INTERSTITIAL, "Interstitial"};
  Ad rewardBasedVideo{Network::FIRST, AdKind::REWARDED, "rewardBasedVideo"};
  Ad rewardedInterstitialAd{Network::FIRST, AdKind::REWARDED_INTERSTITIAL, "rewardedInterstitialAd"};
  Ad secondInterstitial{Network::SECOND, AdKind::INTERSTITIAL, "second interstitial"};
  Ad secondRewarded{Network::SECOND, AdKind::REWARDED, "second rewarded"};

  bool isShowBanner = false;                  // true: the banner is shown as soon as it is loaded
  bool removeAds = false;                     // true: the player has paid, and only sees advertisements that earn a reward
  float lastTimeShowAdsFullVideo = -1000000;  // long ago, so that the first interstitial doesn't have to wait
  float lastTimeShowAdsFullVideo2 = 0;
  float lastTimeShowAdsReward = 0;
};
