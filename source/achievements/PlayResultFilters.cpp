#include "achievements/PlayResultFilters.h"

#include <fmt/format.h>

std::string DifficultyModeFilter::Description(const std::string&) const {
  return fmt::format("Play in {} mode", EnumToName(difficultMode));
}

static bool IsDuel(const PlayResult& play) { return play.GetGameMode() == PlayResultGameMode::TwoBoppel; }

bool TopPercentFilter::Passes(const PlayResult& play) const {
  return rating > static_cast<float>(play.Rating) && !IsDuel(play);
}
std::string TopPercentFilter::Description(const std::string&) const {
  return fmt::format("Get into {}% of top players", LocalizedNumber(rating));
}

bool MaxTopPercentFilter::Passes(const PlayResult& play) const { return play.Rating <= 1 && !IsDuel(play); }

std::string LimitLaneFilter::Description(const std::string&) const {
  return fmt::format("Only press on {} lanes", limitLane);
}

std::string GameModeFilter::Mode() const {
  return Colored(ConditionColors::PassColor, std::string(EnumDescription(gameMode)));
}
std::string GameModeFilter::ApplyKeywords(std::string text) const {
  return ReplaceKeyword(std::move(text), "~mode~", Mode());
}

bool PlayAtDayOfWeekFilter::Passes(const PlayResult& play) const {
  const auto hour = static_cast<float>(play.PlayDate.hour);
  return play.PlayDate.DayOfWeek() == static_cast<int>(dayOfWeek) && fromHour <= hour && hour <= toHour;
}
std::string PlayAtDayOfWeekFilter::Description(const std::string&) const {
  return fmt::format("Playing from {} to {} on {}", LocalizedNumber(fromHour), LocalizedNumber(toHour),
                     EnumToName(dayOfWeek));
}

bool ActionEventFilter::Match(const IAchievementCondition& condition, const std::string&) {
  const auto* happened = dynamic_cast<const ActionEventCondition*>(&condition);
  return happened && happened->actionEvent && happened->actionEvent->eventId == eventId;
}

// --- data ------------------------------------------------------------------------------------------------------------

void DifficultyModeFilter::Describe(Type<DifficultyModeFilter>& type) {
  type.Field("difficultMode", &DifficultyModeFilter::difficultMode);
}
void TopPercentFilter::Describe(Type<TopPercentFilter>& type) { type.Field("rating", &TopPercentFilter::rating); }
void LimitLaneFilter::Describe(Type<LimitLaneFilter>& type) { type.Field("limitLane", &LimitLaneFilter::limitLane); }
void GameModeFilter::Describe(Type<GameModeFilter>& type) { type.Field("gameMode", &GameModeFilter::gameMode); }
void PlayAtDayOfWeekFilter::Describe(Type<PlayAtDayOfWeekFilter>& type) {
  type.Field("dayOfWeek", &PlayAtDayOfWeekFilter::dayOfWeek)
      .Field("fromHour", &PlayAtDayOfWeekFilter::fromHour)
      .Field("toHour", &PlayAtDayOfWeekFilter::toHour);
}
void ActionEventFilter::Describe(Type<ActionEventFilter>& type) { type.Field("eventId", &ActionEventFilter::eventId); }

REGISTER_TYPE(DifficultyModeFilter);
REGISTER_TYPE(TopPercentFilter);
REGISTER_TYPE(MaxTopPercentFilter);
REGISTER_TYPE(LimitLaneFilter);
REGISTER_TYPE(GameModeFilter);
REGISTER_TYPE(PlayAtDayOfWeekFilter);
REGISTER_TYPE(ActionEventFilter);
