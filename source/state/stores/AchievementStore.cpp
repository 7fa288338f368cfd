#include "state/stores/AchievementStore.h"

#include <algorithm>

#include "core/AnalyticsEvents.h"
#include "core/StringUtils.h"
#include "engine/base/Numbers.h"

static const std::string COLLECTED = "AchievementStorage_Collected_", COUNTER = "AchievementCounterKey_";

static std::string WeekKey(int week) { return "NoMissedSongsInWeekKey_" + std::to_string(week); }

AchievementStore::Songs AchievementStore::GetNoMissedSongsInWeek(int week) const {
  Songs songs = StringUtils::Split(Get<std::string>(WeekKey(week), ""), ',');
  std::erase(songs, "");
  return songs;
}

AchievementStore::Songs AchievementStore::SaveNoMissedStoryModeSong(int week, const std::string& songId) {
  Songs songs = GetNoMissedSongsInWeek(week);
  if (songId.empty()) return songs;
  if (std::ranges::find(songs, songId) == songs.end()) songs.push_back(songId);
  Set(WeekKey(week), StringUtils::Join(songs, ","));
  return songs;
}

void AchievementStore::RemoveMissedStoryModeSong(int week, const std::string& songId) {
  if (songId.empty()) return;
  Songs songs = GetNoMissedSongsInWeek(week);
  std::erase(songs, songId);
  Set(WeekKey(week), StringUtils::Join(songs, ","));
}

int AchievementStore::GetCount(const std::string& achievementId) const { return Get(COUNTER + achievementId, 0); }
void AchievementStore::IncreaseCount(const std::string& achievementId) {
  Set(COUNTER + achievementId, ToWhole(GetCount(achievementId) + 1.0));
}

void AchievementStore::SetCollected(const std::string& achievementId) {
  Set(COLLECTED + achievementId, 1);
  AnalyticsEvents::Instance().GameEvents.OnCollectedAchievement(achievementId);
}
bool AchievementStore::IsCollected(const std::string& achievementId) const { return Get(COLLECTED + achievementId, 0) == 1; }
