#include "achievements/BaseCountableFilter.h"

#include <algorithm>

#include "core/StringUtils.h"
#include "state/stores/LocalRepositories.h"

bool BaseCountableFilter::Match(const IAchievementCondition& condition, const std::string& achievementId) {
  if (!std::ranges::all_of(targets, [&](const auto& target) { return target->Match(condition, achievementId); }))
    return false;
  IncreaseCount(achievementId);
  return CommonExtensions::Compare(compareModes, GetCount(achievementId), count);
}

std::string BaseCountableFilter::Description(const std::string& achievementId) const {
  std::vector<std::string> lines;
  for (const auto& target : targets) lines.push_back(target->Description(achievementId));
  return fmt::format("{} ({}/{})", StringUtils::Join(lines, ", "), GetCount(achievementId), count);
}

// Rejects a counter inside a counter: both would raise the same saved count.
bool BaseCountableFilter::Validate(const Reader& reader) {
  const auto counts = [](const auto& target) { return dynamic_cast<const BaseCountableFilter*>(target.get()) != nullptr; };
  if (targets.empty()) reader.ReportError("a counter needs at least one target");
  if (std::ranges::any_of(targets, counts)) reader.ReportError("the target of a counter can't be a counter");
  return !targets.empty() && !HasUnreadable(targets) && std::ranges::none_of(targets, counts);
}

void BaseCountableFilter::Describe(Type<BaseCountableFilter>& type) {
  type.Field("count", &BaseCountableFilter::count)
      .Field("compareModes", &BaseCountableFilter::compareModes)
      .Field("targets", &BaseCountableFilter::targets);
}

static AchievementStore& Store() { return LocalRepositories::Instance().GetAchievementStore(); }

int NoneVolatineCountableFilter::GetCount(const std::string& achievementId) const { return Store().GetCount(achievementId); }
void NoneVolatineCountableFilter::IncreaseCount(const std::string& achievementId) { Store().IncreaseCount(achievementId); }

REGISTER_TYPE(NoneVolatineCountableFilter);
REGISTER_TYPE(VolatineCountableFilter);
