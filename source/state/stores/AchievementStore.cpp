#include "state/stores/AchievementStore.h"

#include <algorithm>

#include "core/AnalyticsEvents.h"
#include "core/StringUtils.h"
#include "engine/base/Numbers.h"

static const std::string COLLECTED = "AchievementStorage_Collected_", COUNTER = "AchievementCounterKey_",
                         HAT = "AchievementStorage_HatIsWet";

static std::string WeekKey(int week, const std::string& owner) {
  return "NoMissedSongsInWeekKey_" + std::to_string(week) + (owner.empty() ? "" : "_" + owner);
}

AchievementStore::Songs AchievementStore::GetNoMissedSongsInWeek(int week, const std::string& owner) const {
  Songs songs = StringUtils::Split(Get<std::string>(WeekKey(week, owner), ""), ',');
  std::erase(songs, "");
  return songs;
}

AchievementStore::Songs AchievementStore::SaveNoMissedStoryModeSong(int week, const std::string& songId,
                                                                    const std::string& owner) {
  Songs songs = GetNoMissedSongsInWeek(week, owner);
  if (songId.empty()) return songs;
  if (std::ranges::find(songs, songId) == songs.end()) songs.push_back(songId);
  Set(WeekKey(week, owner), StringUtils::Join(songs, ","));
  return songs;
}

void AchievementStore::RemoveMissedStoryModeSong(int week, const std::string& songId, const std::string& owner) {
  if (songId.empty()) return;
  Songs songs = GetNoMissedSongsInWeek(week, owner);
  std::erase(songs, songId);
  Set(WeekKey(week, owner), StringUtils::Join(songs, ","));
}

int AchievementStore::GetCount(const std::string& achievementId) const { return Get(COUNTER + achievementId, 0); }
void AchievementStore::IncreaseCount(const std::string& achievementId) {
  Set(COUNTER + achievementId, ClampToInt(GetCount(achievementId) + 1.0));
}

void AchievementStore::SetCollected(const std::string& achievementId) {
  Set(COLLECTED + achievementId, 1);
  AnalyticsEvents::Instance().GameEvents.OnCollectedAchievement(achievementId);
}
bool AchievementStore::IsCollected(const std::string& achievementId) const { return Get(COLLECTED + achievementId, 0) == 1; }

void AchievementStore::SetHatWet(bool isWet) { Set(HAT, isWet ? 1 : 0); }
bool AchievementStore::IsHatWet() const { return Get(HAT, 0) == 1; }
