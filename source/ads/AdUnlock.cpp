#include "ads/AdUnlock.h"

#include "ads/AdsManager.h"
#include "core/GameAnalytics.h"
#include "engine/base/Callback.h"
#include "ui/ToastManager.h"

static void Say(const std::string& text) { ToastManager::Instance()->showToast(text); }

static void OnNoAd() {
  Log::Info("No ads avaiable now");
  Say(NO_ADS);
}

static void WatchAd(const SongOffer& offer, std::function<void()> then) {
  const auto paid = [offer, then = std::move(then)] {
    if (SongPrice::CountWatchedAd(offer)) Say("Unlock song success!");
    then();
  };
  AdsManager::ShowRewardedAd(paid, OnNoAd, {}, true);
}

void WatchAdForSong(Component& screen, const SongOffer& offer, const std::string& event, std::function<void()> play) {
  WatchAd(offer, [event, play = Callback<>(&screen, std::move(play))] {
    play();
    GameAnalytics::SendDesignEvent(event);
  });
}

// Sends the analytics event about the advertisement first, so that it comes before the events that `play` sends about the
// song.
void WatchAdForSong(Component& screen, const SongPtr& song, std::function<void()> play) {
  WatchAd(SongPrice::GetOffer(song), [event = "FreePlay:WatchAds:" + song->id, play = Callback<>(&screen, std::move(play))] {
    GameAnalytics::SendDesignEvent(event);
    play();
  });
}

static std::function<void()> ToastCallback(const std::string& text) {
  if (text.empty()) return {};
  return [text] { Say(text); };
}

void UnlockByAd(Component& screen, const LockedByAd& locked, std::function<void()> then) {
  const auto earned = [locked, show = Callback<>(&screen, std::move(then))] {
    locked.unlock();
    show();
    if (!locked.event.empty()) GameAnalytics::SendDesignEvent(locked.event, locked.value);
  };
  AdsManager::ShowRewardedAd(earned, ToastCallback(locked.onNoAd), ToastCallback(locked.onSkipped), true);
}

void WatchAdOnce(Component& screen, std::function<void()> then, const char* whenSkipped) {
  AdsManager::ShowRewardedAd(Callback<>(&screen, std::move(then)), OnNoAd, ToastCallback(whenSkipped), true);
}
