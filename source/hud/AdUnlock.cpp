#include "hud/AdUnlock.h"

#include "ads/AdsManager.h"
#include "core/GameAnalytics.h"
#include "engine/base/Answer.h"
#include "state/SongPrice.h"
#include "ui/ToastManager.h"

static void OnNoAd() {
  Log::Info("No ads avaiable now");
  ToastManager::Instance()->showToast("No ads! Please try again later!");
}

void WatchAdForSong(Component& owner, const SongPtr& song, std::function<void()> play) {
  const auto paid = [song, play = std::move(play)] {
    if (SongPrice::PayOneAd(*song)) ToastManager::Instance()->showToast("Unlock song success!");
    GameAnalytics::SendDesignEvent("FreePlay:WatchAds:" + song->id);
    play();
  };
  AdsManager::ShowRewardedAd(Answer<>(&owner, paid), OnNoAd, {}, true);
}
