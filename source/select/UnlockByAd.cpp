#include "select/UnlockByAd.h"

#include "ads/AdsManager.h"
#include "core/GameAnalytics.h"
#include "engine/base/Answer.h"
#include "state/Saved.h"
#include "ui/ToastManager.h"

static std::function<void()> Telling(const std::string& text) {
  if (text.empty()) return {};
  return [text] { ToastManager::Instance()->showToast(text); };
}

void UnlockByAd(Component& owner, const LockedByAd& locked, std::function<void()> then) {
  const auto earned = [locked, show = Answer<>(&owner, std::move(then))] {
    Saved::Write(locked.key, 1);
    show();
    GameAnalytics::SendDesignEvent(locked.event, 1);
  };
  AdsManager::ShowRewardedAd(earned, Telling(locked.onNoAd), Telling(locked.onSkipped), true);
}
