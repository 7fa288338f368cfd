#pragma once

#include "achievements/NumberFilter.h"
#include "songs/Song.h"

// A condition that speaks for a song: it fills in "~singer~" and "~week~", and knows the singer's face. Without the song
// both stay empty.
class SongSpeaker : public PlayFilter {
 public:
  virtual SongPtr GetTargetSong() const = 0;

  std::string ApplyKeywords(std::string text) const override;
  std::optional<Ref<Sprite>> Icon() const override;
};

// That very song was played, in whatever mode. Also fills in "~songName~".
class SongFilter : public SongSpeaker, public Checked {
 public:
  bool targetSpecificSong = false;  // by its id, else by its place in the present mode's list
  int songIndex = 0;
  std::string songId;

  SongPtr GetTargetSong() const override;
  bool Passes(const PlayResult& play) const override;
  std::string Description(const std::string&) const override;
  std::string ApplyKeywords(std::string text) const override;
  bool Check(const Reader& reader) override;
  static void Describe(Type<SongFilter>& type);
};

// A song of that week was played, in whatever mode. The first one speaks for the week.
class WeekFilter : public SongSpeaker, public Checked {
 public:
  int week = 0;  // beyond the last one, it means the last one
  std::string weekId;
  bool useWeekId = false;

  int Week() const;
  SongPtr GetTargetSong() const override;
  bool Passes(const PlayResult& play) const override;
  std::string Description(const std::string&) const override;
  bool Check(const Reader& reader) override;
  static void Describe(Type<WeekFilter>& type);
};

// The story has come to the end of that week, and each of its songs was sung as `missFilter` asks, the last time that it was
// sung there. For songs that were lost this makes no sense.
class StoryModeWeekFilter : public BaseAchievementFilter, public Checked {
 public:
  std::shared_ptr<WeekFilter> weekFilter;
  std::shared_ptr<MissFilter> missFilter;

  static std::shared_ptr<StoryModeWeekFilter> Cleared(int week);  // with any number of misses

  bool Match(const IAchievementCondition& condition, const std::string& achievementId) override;
  std::string Description(const std::string& achievementId) const override;
  std::string ApplyKeywords(std::string text) const override { return weekFilter->ApplyKeywords(std::move(text)); }
  std::optional<Ref<Sprite>> Icon() const override { return weekFilter->Icon(); }
  bool Check(const Reader& reader) override;
  static void Describe(Type<StoryModeWeekFilter>& type);
};
