#pragma once

#include <vector>

#include "state/stores/PreferenceStore.h"

// What has been achieved, what has been counted on the way, and which songs of a story week were sung. That last list
// belongs to the week; an achievement that asks for more than singing names itself as the owner of a list of its own.
class AchievementStore : public PreferenceStore {
 public:
  using Songs = std::vector<std::string>;

  Songs GetNoMissedSongsInWeek(int week, const std::string& owner = {}) const;
  // Says what the list holds now.
  Songs SaveNoMissedStoryModeSong(int week, const std::string& songId, const std::string& owner = {});
  void RemoveMissedStoryModeSong(int week, const std::string& songId, const std::string& owner = {});

  int GetCount(const std::string& achievementId) const;
  void IncreaseCount(const std::string& achievementId);

  void SetCollected(const std::string& achievementId);  // and tells the makers of the game
  bool IsCollected(const std::string& achievementId) const;

  void SetHatWet(bool isWet);  // whoever loses a song falls in
  bool IsHatWet() const;
};
