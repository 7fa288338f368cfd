#pragma once

#include <vector>

#include "state/stores/PreferenceStore.h"

// Saves which achievements have been collected, their counters, and lists of the songs that were won in each story week.
//
// Without an `owner`, the functions for these lists use the list of all won songs, despite their names. An achievement that
// only counts songs with few or no misses passes its id as `owner`, and has its own lists.
class AchievementStore : public PreferenceStore {
 public:
  using Songs = std::vector<std::string>;

  Songs GetNoMissedSongsInWeek(int week, const std::string& owner = {}) const;
  // Adds a song to the week's list, and returns the list.
  Songs SaveNoMissedStoryModeSong(int week, const std::string& songId, const std::string& owner = {});
  void RemoveMissedStoryModeSong(int week, const std::string& songId, const std::string& owner = {});

  int GetCount(const std::string& achievementId) const;
  void IncreaseCount(const std::string& achievementId);

  void SetCollected(const std::string& achievementId);  // also reports it to analytics
  bool IsCollected(const std::string& achievementId) const;

  void SetHatWet(bool isWet);  // true after a lost song, in which the singer falls into the water; false after a won one
  bool IsHatWet() const;
};
