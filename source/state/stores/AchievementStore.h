#pragma once

#include <vector>

#include "state/stores/PreferenceStore.h"

// What has been achieved, what has been counted on the way, and which songs of a story week were sung without a miss. That
// last list belongs to the week: all achievements see the same one.
class AchievementStore : public PreferenceStore {
 public:
  using Songs = std::vector<std::string>;

  Songs GetNoMissedSongsInWeek(int week) const;
  Songs SaveNoMissedStoryModeSong(int week, const std::string& songId);  // says what the list holds now
  void RemoveMissedStoryModeSong(int week, const std::string& songId);

  int GetCount(const std::string& achievementId) const;
  void IncreaseCount(const std::string& achievementId);

  void SetCollected(const std::string& achievementId);  // and tells the makers of the game
  bool IsCollected(const std::string& achievementId) const;
};
