#pragma once

#include "achievements/BaseAchievementFilter.h"
#include "core/CommonExtensions.h"

// Counts the events that pass all filters in `targets`, and compares their number with `count`. An event counts even if it
// fails the achievement's other filters.
class BaseCountableFilter : public BaseAchievementFilter, public Validated {
 public:
  int count = 0;
  CompareMode compareModes = CompareMode::EQUALS;
  AchievementFilters targets;

  virtual int GetCount(const std::string& achievementId) const = 0;
  virtual void IncreaseCount(const std::string& achievementId) = 0;

  bool Match(const IAchievementCondition& condition, const std::string& achievementId) override;
  AchievementProgress Progress(const std::string& achievementId) const override { return {GetCount(achievementId), count}; }
  std::string Description(const std::string& achievementId) const override;
  std::string ApplyKeywords(std::string text) const override { return ::ApplyKeywords(targets, std::move(text)); }
  std::optional<Ref<Sprite>> Icon() const override { return IconOf(targets); }
  bool Validate(const Reader& reader) override;
  static void Describe(Type<BaseCountableFilter>& type);
};

// A counter whose count is saved under the achievement's id, so an achievement can have only one such counter.
class NoneVolatineCountableFilter : public BaseCountableFilter {
 public:
  int GetCount(const std::string& achievementId) const override;
  void IncreaseCount(const std::string& achievementId) override;
};

// A counter that keeps its count until the game is closed.
class VolatineCountableFilter : public BaseCountableFilter {
 public:
  int GetCount(const std::string&) const override { return currentCount; }
  void IncreaseCount(const std::string&) override { ++currentCount; }

 private:
  int currentCount = 0;
};
