#pragma once

#include "achievements/BaseAchievementFilter.h"

// Most classes in this file check one value in the result of a song. They treat won and lost songs alike.

class DifficultyModeFilter : public PlayResultFilter {
 public:
  Difficulty difficultMode = Difficulty::easy;

  bool Passes(const PlayResult& play) const override { return play.SongDifficulty == difficultMode; }
  std::string Description(const std::string&) const override;
  static void Describe(Type<DifficultyModeFilter>& type);
};

// Passes if the player's rank is better than `rating`. The rank is a percentage: 5 means among the best 5% of players. Duels
// have no rank, and never pass.
class TopPercentFilter : public PlayResultFilter {
 public:
  float rating = 0;

  bool Passes(const PlayResult& play) const override;
  std::string Description(const std::string&) const override;
  static void Describe(Type<TopPercentFilter>& type);
};

class MaxTopPercentFilter : public PlayResultFilter {
 public:
  bool Passes(const PlayResult& play) const override;
  std::string Description(const std::string&) const override { return "Get into 1% of top players"; }
  static void Describe(Type<MaxTopPercentFilter>&) {}
};

class LimitLaneFilter : public PlayResultFilter {
 public:
  int limitLane = 0;

  bool Passes(const PlayResult& play) const override { return play.GetPressedLaneCount() == limitLane; }
  std::string Description(const std::string&) const override;
  static void Describe(Type<LimitLaneFilter>& type);
};

// Passes if the song was played in the mode `gameMode`. Also replaces "~mode~" in the achievement's texts.
class GameModeFilter : public PlayResultFilter {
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

// Passes if the song ended on the day `dayOfWeek`, between `fromHour` and `toHour`. The last hour counts in full: 22 to 23
// lasts until midnight. The range can't cross midnight.
class PlayAtDayOfWeekFilter : public PlayResultFilter {
 public:
  DayOfWeek dayOfWeek = DayOfWeek::Sunday;
  float fromHour = 0, toHour = 0;

  bool Passes(const PlayResult& play) const override;
  std::string Description(const std::string&) const override;
  static void Describe(Type<PlayAtDayOfWeekFilter>& type);
};

// Passes when a stage's animation fires the event `eventId`. Don't combine this filter with filters about songs, which never
// pass for such an event.
class ActionEventFilter : public BaseAchievementFilter {
 public:
  std::string eventId;

  bool Match(const IAchievementCondition& condition, const std::string&) override;
  std::string Description(const std::string&) const override { return "Hit " + eventId; }
  static void Describe(Type<ActionEventFilter>& type);
};
