#include "achievements/NumberFilter.h"

#include <limits>

using CommonExtensions::Compare;
using CommonExtensions::CompareSymbol;

static constexpr int MOST = std::numeric_limits<int>::max();

// Compares percentages as floats, because as doubles, a result of 66.7 would differ from a limit of 66.7.
bool NumberFilter::Passes(const PlayResult& play) const {
  const double value = kind.read(play);
  return kind.isPercent ? Compare(compareModes, static_cast<float>(value), static_cast<float>(limit))
                        : Compare(compareModes, value, limit);
}

std::string NumberFilter::Description(const std::string&) const {
  return fmt::format("{} {} {}{}", kind.label, CompareSymbol(compareModes, ConditionColors::FailColor),
                     LocalizedNumber(limit), Unit());
}

// Returns true if the limit can no longer be met, because the number is already too high and never falls. Percentages can
// fall, so the function always returns false for them.
bool NumberFilter::IsBroke(const PlayResult& play) const {
  if (kind.isPercent || compareModes == CompareMode::MORE_THAN) return false;
  return compareModes == CompareMode::LESS_THAN ? kind.read(play) >= limit : kind.read(play) > limit;
}

std::string NumberFilter::LiveUpdate(const PlayResult& play) const { return Line(play, Unit()); }
std::string NumberFilter::EndUpdate(const PlayResult& play) const { return Line(play, ""); }

std::string NumberFilter::Line(const PlayResult& play, const char* unit) const {
  return Colored(Passes(play) ? ConditionColors::PassColor : ConditionColors::FailColor,
                 fmt::format("{} {} {}{}: {}{}", kind.label, CompareSymbol(compareModes), LocalizedNumber(limit), unit,
                             LocalizedNumber(kind.read(play)), unit));
}

std::shared_ptr<MissFilter> MissFilter::UnlimitMissFilter() {
  auto filter = std::make_shared<MissFilter>();
  filter->limit = MOST;
  return filter;
}

bool MissFilter::IsUnlimited() const { return compareModes == CompareMode::LESS_THAN && limit >= MOST; }

std::string MissFilter::Description(const std::string& achievementId) const {
  return limit < 1 ? "No miss" : NumberFilter::Description(achievementId);
}

REGISTER_TYPE(PerfectFilter);
REGISTER_TYPE(GoodFilter);
REGISTER_TYPE(CoolFilter);
REGISTER_TYPE(MissFilter);
REGISTER_TYPE(ScoreFilter);
REGISTER_TYPE(AccuracyFilter);
