#pragma once

#include "achievements/BaseAchievementFilter.h"

// The conditions that are one question each. Those that take a play don't care whether it was won.

class DifficultyModeFilter : public PlayFilter {
 public:
  Difficulty difficultMode = Difficulty::easy;

  bool Passes(const PlayResult& play) const override { return play.SongDifficulty == difficultMode; }
  std::string Description(const std::string&) const override;
  static void Describe(Type<DifficultyModeFilter>& type);
};

// The player is among the best so many of a hundred, this one not counted. Duels have no such place.
class TopPercentFilter : public PlayFilter {
 public:
  float rating = 0;

  bool Passes(const PlayResult& play) const override;
  std::string Description(const std::string&) const override;
  static void Describe(Type<TopPercentFilter>& type);
};

class MaxTopPercentFilter : public PlayFilter {
 public:
  bool Passes(const PlayResult& play) const override;
  std::string Description(const std::string&) const override { return "Get into 1% of top players"; }
  static void Describe(Type<MaxTopPercentFilter>&) {}
};

class LimitLaneFilter : public PlayFilter {
 public:
  int limitLane = 0;

  bool Passes(const PlayResult& play) const override { return play.GetPressedLaneCount() == limitLane; }
  std::string Description(const std::string&) const override;
  static void Describe(Type<LimitLaneFilter>& type);
};

// Fills in "~mode~".
class GameModeFilter : public PlayFilter {
 public:
  PlayResultGameMode gameMode = PlayResultGameMode::FreePlay;

  bool Passes(const PlayResult& play) const override { return play.GetGameMode() == gameMode; }
  std::string Description(const std::string&) const override { return "Finish song in " + Mode() + " mode"; }
  std::string ApplyKeywords(std::string text) const override;
  static void Describe(Type<GameModeFilter>& type);

 private:
  std::string Mode() const;
};

enum class DayOfWeek { Sunday, Monday, Tuesday, Wednesday, Thursday, Friday, Saturday };

template <>
inline constexpr EnumName<DayOfWeek> ENUM_NAMES<DayOfWeek>[] = {
    {DayOfWeek::Sunday, "Sunday"},       {DayOfWeek::Monday, "Monday"},     {DayOfWeek::Tuesday, "Tuesday"},
    {DayOfWeek::Wednesday, "Wednesday"}, {DayOfWeek::Thursday, "Thursday"}, {DayOfWeek::Friday, "Friday"},
    {DayOfWeek::Saturday, "Saturday"}};

// The play ended on that day, in one of these hours: 22 to 23 lasts until midnight, and nothing goes beyond that.
class PlayAtDayOfWeekFilter : public PlayFilter {
 public:
  DayOfWeek dayOfWeek = DayOfWeek::Sunday;
  float fromHour = 0, toHour = 0;

  bool Passes(const PlayResult& play) const override;
  std::string Description(const std::string&) const override;
  static void Describe(Type<PlayAtDayOfWeekFilter>& type);
};

// An animation of a stage let it happen. No song is such an event, so this stands alone, or in a counter.
class ActionEventFilter : public BaseAchievementFilter {
 public:
  std::string eventId;

  bool Match(const IAchievementCondition& condition, const std::string&) override;
  std::string Description(const std::string&) const override { return "Hit " + eventId; }
  static void Describe(Type<ActionEventFilter>& type);
};
