#include "ads/AdUnlock.h"

#include "ads/AdsManager.h"
#include "core/GameAnalytics.h"
#include "engine/base/Answer.h"
#include "ui/ToastManager.h"

static void Say(const std::string& text) { ToastManager::Instance()->showToast(text); }

static void OnNoAd() {
  Log::Info("No ads avaiable now");
  Say("No ads! Please try again later!");
}

void WatchAdForSong(Component& screen, const SongOffer& offer, const std::string& event, std::function<void()> play) {
  const auto paid = [offer, event, play = Answer<>(&screen, std::move(play))] {
    if (SongPrice::PayOneAd(offer)) Say("Unlock song success!");
    play();
    GameAnalytics::SendDesignEvent(event);
  };
  AdsManager::ShowRewardedAd(paid, OnNoAd, {}, true);
}

void WatchAdForSong(Component& screen, const SongPtr& song, std::function<void()> play) {
  WatchAdForSong(screen, SongPrice::OfferOf(song), "FreePlay:WatchAds:" + song->id, std::move(play));
}

static std::function<void()> Telling(const std::string& text) {
  if (text.empty()) return {};
  return [text] { Say(text); };
}

void UnlockByAd(Component& screen, const LockedByAd& locked, std::function<void()> then) {
  const auto earned = [locked, show = Answer<>(&screen, std::move(then))] {
    locked.unlock();
    show();
    if (!locked.event.empty()) GameAnalytics::SendDesignEvent(locked.event, locked.value);
  };
  AdsManager::ShowRewardedAd(earned, Telling(locked.onNoAd), Telling(locked.onSkipped), true);
}

void WatchAdOnce(Component& screen, std::function<void()> then, const char* whenSkipped) {
  AdsManager::ShowRewardedAd(Answer<>(&screen, std::move(then)), OnNoAd, Telling(whenSkipped), true);
}
