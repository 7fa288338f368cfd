#pragma once

#include "achievements/BaseAchievement.h"

// All achievements, in the order in which they are checked. The achievements for unlocking a game mode are created in the
// code. They come first, and the player's list doesn't show them.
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
