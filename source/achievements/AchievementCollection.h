#pragma once

#include "achievements/BaseAchievement.h"

// All that there is to achieve, in the order in which it is judged and listed. The first ones come from the code: they
// announce the ways to play that the story opens, and are never listed.
class AchievementCollection : public DataAsset, public Checked {
 public:
  using Achievements = std::vector<std::shared_ptr<BaseAchievement>>;

  Achievements allAchievements;

  Achievements AllAchievements() const;
  Achievements UncollectedAchievements() const;
  Achievements Match(const IGameActivity& activity) const;  // what has been achieved with it

  bool Check(const Reader& reader) override;
  static void Describe(Type<AchievementCollection>& type);
};
