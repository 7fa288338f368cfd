#pragma once

#include "achievements/BaseAchievement.h"

// All achievements, in the order in which they are checked. First come those for unlocking a game mode: they are created in
// the code, and aren't shown in the player's list.
class AchievementCollection : public DataAsset, public Validated {
 public:
  using Achievements = std::vector<std::shared_ptr<BaseAchievement>>;

  Achievements allAchievements;

  Achievements AllAchievements() const;
  Achievements UncollectedAchievements() const;
  Achievements Match(const IGameActivity& activity) const;  // saves and returns the newly earned achievements

  bool Validate(const Reader& reader) override;
  static void Describe(Type<AchievementCollection>& type);
};
