#include "achievements/ChallengeAchievement.h"

#include <algorithm>

#include "core/StringUtils.h"
#include "state/stores/LocalRepositories.h"

bool ChallengeAchievement::Match(const IGameActivity& activity) {
  if (!AppliesTo(activity)) return false;
  if (judgedActivity != activity.Id()) {
    hasPassed = PassesFilters(activity);
    judgedActivity = activity.Id();
  }
  return hasPassed;
}

std::string ChallengeAchievement::SongId() const {
  const SongPtr song = songFilter->GetTargetSong();
  return song ? song->id : "";
}

// --- what is shown ---------------------------------------------------------------------------------------------------

template <class Filters, class Tell>
static std::string Lines(const Filters& filters, Tell tell) {
  std::vector<std::string> lines;
  for (const auto& filter : filters) lines.push_back(tell(*filter));
  return StringUtils::Join(lines, "\n");
}

std::vector<const NumberFilter*> ChallengeAchievement::GetCheckerFilters() const {
  std::vector<const NumberFilter*> checkers;
  for (const auto& filter : filters)
    if (const auto* checker = dynamic_cast<const NumberFilter*>(filter.get())) checkers.push_back(checker);
  return checkers;
}

std::string ChallengeAchievement::Description() const {
  return Lines(filters, [&](const BaseAchievementFilter& filter) { return filter.Description(id); });
}
bool ChallengeAchievement::IsBroke(const PlayResult& play) const {
  return std::ranges::any_of(GetCheckerFilters(), [&](const NumberFilter* checker) { return checker->IsBroke(play); });
}
std::string ChallengeAchievement::LiveUpdate(const PlayResult& play) const {
  return Lines(GetCheckerFilters(), [&](const NumberFilter& checker) { return checker.LiveUpdate(play); });
}
std::string ChallengeAchievement::EndUpdate(const PlayResult& play) const {
  return Lines(GetCheckerFilters(), [&](const NumberFilter& checker) { return "- " + checker.EndUpdate(play); });
}

// --- what is saved ---------------------------------------------------------------------------------------------------

static ChallengeStore& Store() { return LocalRepositories::Instance().GetChallengeStore(); }

bool ChallengeAchievement::IsGotOver(ChallengeId challenge) const { return Store().IsGotOver(challenge, id); }
bool ChallengeAchievement::IsGotOverByAds(ChallengeId challenge) const { return Store().IsGotOverByAds(challenge, id); }
void ChallengeAchievement::MarkGotOver(ChallengeId challenge) const {
  Store().SetGotOver(challenge, id);
  Store().ClearGotOverByAds(challenge, id);
}
void ChallengeAchievement::MarkGotOverByAds(ChallengeId challenge) const {
  Store().SetGotOver(challenge, id);
  Store().SetGotOverByAds(challenge, id);
}

// --- data ------------------------------------------------------------------------------------------------------------

bool ChallengeAchievement::Validate(const Reader& reader) {
  const bool isKey = id.find('_') == id.npos;
  if (!songFilter) reader.ReportError("a goal needs a songFilter");
  if (!isKey) reader.ReportError("the id can't contain \"_\", which separates the ids of challenge and goal when saved");
  return BaseAchievement::Validate(reader) && songFilter && isKey;
}

void ChallengeAchievement::Describe(Type<ChallengeAchievement>& type) {
  type.Base<BaseAchievement>()
      .Field("songFilter", &ChallengeAchievement::songFilter)
      .Field("difficultMode", &ChallengeAchievement::difficultMode);
}
REGISTER_TYPE(ChallengeAchievement);
