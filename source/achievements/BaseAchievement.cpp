#include "achievements/BaseAchievement.h"

#include "achievements/BaseCountableFilter.h"
#include "songs/Song.h"
#include "state/stores/LocalRepositories.h"

static AchievementStore& Store() { return LocalRepositories::Instance().GetAchievementStore(); }

bool BaseAchievement::Match(const IGameActivity& activity) {
  if (!AppliesTo(activity) || !PassesFilters(activity)) return false;
  Store().SetCollected(id);
  return true;
}

// Calls every filter, even after one has failed, because some filters keep a running count.
bool BaseAchievement::PassesFilters(const IGameActivity& activity) const {
  bool passes = true;
  for (const auto& filter : filters) passes &= filter->Match(*activity.GetCondition(), id);
  return passes;
}

bool BaseAchievement::Collected() const { return Store().IsCollected(id); }

AchievementProgress BaseAchievement::Progress() const {
  AchievementProgress sum;
  for (const auto& filter : filters) {
    const AchievementProgress one = filter->Progress(id);
    sum.current += one.current;
    sum.total += one.total;
  }
  return sum;
}

static bool IsWonExceptTutorial(const IGameActivity& activity) {
  const auto* finished = dynamic_cast<const FinishedGameActivity*>(&activity);
  return finished && finished->GetPlayResult()->SongId != Song::TutorialId;
}

bool GeneralAchievement::AppliesTo(const IGameActivity& activity) const {
  return IsWonExceptTutorial(activity) || dynamic_cast<const ActionEventActivity*>(&activity);
}
bool HiddenAchievement::AppliesTo(const IGameActivity& activity) const { return IsWonExceptTutorial(activity); }

// --- data ------------------------------------------------------------------------------------------------------------

bool BaseAchievement::Validate(const Reader& reader) {
  const auto keepsCount = [](const auto& filter) { return dynamic_cast<const NoneVolatineCountableFilter*>(filter.get()); };
  const bool hasOneCount = std::ranges::count_if(filters, keepsCount) <= 1;
  if (id.empty()) reader.ReportError("an achievement needs an id");
  if (!hasOneCount) reader.ReportError("it has two counters that would share one saved count");
  return !id.empty() && hasOneCount && !HasUnreadable(filters);
}

void BaseAchievement::Describe(Type<BaseAchievement>& type) {
  type.Field("id", &BaseAchievement::id)
      .Field("icon", &BaseAchievement::icon)
      .Field("usedSongOrWeekSprite", &BaseAchievement::usedSongOrWeekSprite)
      .Field("title", &BaseAchievement::title)
      .Field("content", &BaseAchievement::content)
      .Field("filters", &BaseAchievement::filters);
}
void GeneralAchievement::Describe(Type<GeneralAchievement>& type) {
  type.Base<BaseAchievement>().Field("show", &GeneralAchievement::show);
}
void LostGameAchievement::Describe(Type<LostGameAchievement>& type) {
  type.Base<BaseAchievement>().Field("show", &LostGameAchievement::show);
}

REGISTER_TYPE(GeneralAchievement);
REGISTER_TYPE(HiddenAchievement);
REGISTER_TYPE(LostGameAchievement);
