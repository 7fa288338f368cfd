// Full-screen advertisements, and the callbacks that report how they ended.
#include "ads/AdsManager.h"
#include "ads/FullScreenAd.h"
#include "core/GameAnalytics.h"
#include "engine/platform/PlatformServices.h"
#include "ui/AlphaLoading.h"

static constexpr float FADE = 0.5f;

// Shows the loading overlay behind an advertisement: without its time limit, because an advertisement may take longer than
// any other wait, and without a percentage, which would be seen for a moment when the advertisement has gone.
static void StartLoading() {
  const Ref<AlphaLoading> overlay = AlphaLoading::Instance();
  overlay->maxTimeDestroy = AlphaLoading::NEVER;
  overlay->StartLoading(FADE);
  overlay->ShowCustomLoadingText("");
}
static void EndLoading() { AlphaLoading::Close(FADE); }

void AdsManager::ShowAdsAndLoading(bool isMain, const std::function<void(bool)>& cb, const Call& cbClose) {
  if (ins) return ins->ShowInterstitial(isMain, cb, cbClose);
  if (cb) cb(false);
}

void AdsManager::ShowAdsThen(bool isMain, const Call& next) {
  ShowAdsAndLoading(isMain, [next](bool isShown) { isShown ? void() : next(); }, next);
}

void AdsManager::ShowInterstitial(bool isMain, const std::function<void(bool)>& cb, const Call& cbClose) {
  const bool isAllowed = !removeAds && CanShowInterstitial(isMain);
  Ad* ad = isAllowed ? FirstReady({&interstitialAd, &secondInterstitial}) : nullptr;
  if (ad) {
    Present(*ad, [=, this](AdResult) { HandleFullScreenClosed(cbClose); });
    SetFullScreenTimes();
    if (!isMain) GameAnalytics::SendDesignEvent("Ads:ShowAds:NotMain", 1);
  } else if (isAllowed) {
    EndLoading();
    GameAnalytics::SendDesignEvent("Ads:FailedShow:Interstitial");
  }
  if (isAllowed) Request(interstitialAd);  // loads an interstitial if the last attempt has failed
  if (cb) cb(ad != nullptr);
}

// Called when an interstitial has ended, or has failed to appear. Calls `cbClose` in both cases, because the game waits for
// this call.
void AdsManager::HandleFullScreenClosed(const Call& cbClose) {
  EndLoading();
  SetFullScreenTimes();
  ShowBanner(false);
  if (cbClose) cbClose();
}

AdsManager::Ad* AdsManager::FirstReady(std::initializer_list<Ad*> ads) {
  if (FullScreenAd::IsShown()) return nullptr;  // never show one advertisement on top of another
  for (Ad* ad : ads)
    if (ad->IsReady()) return ad;
  return nullptr;
}

void AdsManager::Present(Ad& ad, Ended ended) {
  HideBanner(true);
  StartAd(ad, std::move(ended));
  GameAnalytics::SendAdEvent(ad.kind == AdKind::INTERSTITIAL ? "interstitial" : "rewarded video",
                             ad.network == Network::FIRST ? "first" : "second", ad.placement);
}

void AdsManager::StartAd(Ad& ad, Ended ended) {
  StartLoading();
  ad.isRequested = false;
  FullScreenAd::Instance()->Show(ad.GetNetwork(), ad.kind, ad.placement,
                                 {this, [this, &ad, ended = std::move(ended)](AdResult result) {
                                    Request(ad);
                                    ended(result);
                                  }});
  if (ad.kind == AdKind::INTERSTITIAL) Request(ad);  // loads the next interstitial while this one is shown
}

// --- rewards ---------------------------------------------------------------------------------------------------------

void AdsManager::ShowRewardedAd(const Call& successCb, const Call& failCb, const Call& skipCb, bool isHideLoading) {
  if (ins) return ins->ShowReward({successCb, failCb, skipCb, isHideLoading});
  if (failCb) failCb();
}

// If no rewarded advertisement is ready, an interstitial is shown, and watching it earns the reward.
void AdsManager::ShowReward(const RewardCalls& calls) {
  if (FullScreenAd::Instance()->TakeLateReward())
    return engine->platform.CallLater(Callback<>(this, [=, this] { TakeReward(AdResult::COLLECTED, calls); }));
  if (Ad* ad = FirstReady({&rewardBasedVideo, &secondRewarded, &interstitialAd, &secondInterstitial})) {
    Present(*ad, [=, this](AdResult result) {
      TakeReward(result, calls);
      ShowBanner(false);
    });
    lastTimeShowAdsReward = Now();
    if (ad != &rewardBasedVideo) Request(rewardBasedVideo);  // rewardBasedVideo wasn't ready, so try again to load it
    return;
  }
  TakeReward(AdResult::FAILED, calls);
  ShowBanner(false);
  GameAnalytics::SendDesignEvent("Ads:FailedShow:RewardedVideo");
  Log::Info("No RewardedVideo available");
  Request(rewardBasedVideo);
}

void AdsManager::ShowRewardedInterstitialAd(const Call& successCb, const Call& failCb, const Call& skipCb) {
  if (Ad* ad = ins ? FirstReady({&ins->rewardedInterstitialAd}) : nullptr)
    return ins->StartAd(
        *ad, [calls = RewardCalls{successCb, failCb, skipCb, false}](AdResult result) { ins->TakeReward(result, calls); });
  if (failCb) failCb();
  if (!ins) return;
  GameAnalytics::SendDesignEvent("Ads:FailedShow:rewardedInterstitialAd");
  Log::Info("No reward full video available");
  ins->Request(ins->rewardedInterstitialAd);
}

bool AdsManager::IsRewardedInterstitialAdReady() {
  if (!ins) return false;
  if (ins->rewardedInterstitialAd.IsReady()) return true;
  ins->Request(ins->rewardedInterstitialAd);
  return false;
}

// Closes the loading overlay before calling back, because the callback may open the overlay again, or throw.
void AdsManager::TakeReward(AdResult result, const RewardCalls& calls) {
  const bool isEarned = result == AdResult::COLLECTED || result == AdResult::CLOSED;
  if (!isEarned || calls.isHideLoading) EndLoading();
  if (isEarned) SetFullScreenTimes();
  if (result != AdResult::FAILED) lastTimeShowAdsReward = Now();
  const Call& call = isEarned ? calls.successCb : result == AdResult::SKIPPED ? calls.skipCb : calls.failCb;
  if (call) TryCall(*this, call);
}
