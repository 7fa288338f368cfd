#include "core/AnalyticsEvents.h"

#include "core/GameAnalytics.h"

using namespace GameAnalytics;

const AnalyticsEvents& AnalyticsEvents::Instance() {
  static const AnalyticsEvents instance{};
  return instance;
}

void GameEventReporter::OnCollectedAchievement(const std::string& achievementId) const {
  SendDesignEvent("ICustomGameEvent:OnCollectedAchievement:" + achievementId);
}
void GameEventReporter::OnProgressionStart(const std::string& song) const { SendProgressionEvent(Progression::START, song); }
void GameEventReporter::OnProgressionComplete(const std::string& song, int score) const {
  SendProgressionEvent(Progression::COMPLETE, song, score);
}
void GameEventReporter::OnProgressionFail(const std::string& song, int score) const {
  SendProgressionEvent(Progression::FAIL, song, score);
}

void BannerAdsEventReporter::OnBannerClicked(const std::string& adsId) const { SendDesignEvent("BannerAds:Click-" + adsId); }

void ChallengeEventReporter::Send(const char* moment, Id challenge, Id goal, const char* when) const {
  SendDesignEvent("IChallengeEvent:" + std::string(moment) + ":" + challenge + ":" + goal + when);
}
