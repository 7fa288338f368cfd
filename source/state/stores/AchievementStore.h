#pragma once

#include <vector>

#include "state/stores/PreferenceStore.h"

// Saves which achievements have been collected, their counters, and lists of the songs that were won in each story week.
//
// An achievement that only counts songs with few or no misses has its own lists, with the achievement's id as `owner`. All
// other achievements share the lists without an `owner`. The shared lists contain all won songs, although the functions are
// named after songs without misses.
class AchievementStore : public PreferenceStore {
 public:
  using Songs = std::vector<std::string>;

  Songs GetNoMissedSongsInWeek(int week, const std::string& owner = {}) const;
  // Adds a song to the list of songs that were won in a story week, and returns the list.
  Songs SaveNoMissedStoryModeSong(int week, const std::string& songId, const std::string& owner = {});
  void RemoveMissedStoryModeSong(int week, const std::string& songId, const std::string& owner = {});

  int GetCount(const std::string& achievementId) const;
  void IncreaseCount(const std::string& achievementId);

  void SetCollected(const std::string& achievementId);  // also reports the achievement to analytics
  bool IsCollected(const std::string& achievementId) const;

  void SetHatWet(bool isWet);  // true after a lost song, because the singer fell into the water; false after a won song
  bool IsHatWet() const;
};
