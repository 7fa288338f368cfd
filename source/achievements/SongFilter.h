#pragma once

#include "achievements/NumberFilter.h"
#include "songs/Song.h"

// A filter for a song or a week. Replaces "~singer~" and "~week~" in the achievement's texts, and provides the singer's
// picture. If the song doesn't exist, there is no picture, and the keywords are removed.
class TargetSongFilter : public PlayResultFilter {
 public:
  virtual SongPtr GetTargetSong() const = 0;

  std::string ApplyKeywords(std::string text) const override;
  std::optional<Ref<Sprite>> Icon() const override;
};

// Passes if a certain song was played, in any mode. The achievement's texts can contain "~songName~", which is replaced with
// the song's name.
class SongFilter : public TargetSongFilter, public Validated {
 public:
  bool targetSpecificSong = false;  // true: uses songId; false: uses songIndex, an index into the current mode's song list
  int songIndex = 0;
  std::string songId;

  SongPtr GetTargetSong() const override;
  bool Passes(const PlayResult& play) const override;
  std::string Description(const std::string&) const override;
  std::string ApplyKeywords(std::string text) const override;
  bool Validate(const Reader& reader) override;
  static void Describe(Type<SongFilter>& type);
};

// Passes if any song of a certain week was played, in any mode. Weeks are the chapters of the story. The achievement shows
// the name and picture of the singer in the week's first song.
class WeekFilter : public TargetSongFilter, public Validated {
 public:
  int week = 0;  // a number beyond the last week means the last week
  std::string weekId;
  bool useWeekId = false;

  int Week() const;
  SongPtr GetTargetSong() const override;
  bool Passes(const PlayResult& play) const override;
  std::string Description(const std::string&) const override;
  bool Validate(const Reader& reader) override;
  static void Describe(Type<WeekFilter>& type);
};

// Passes when the player completes a week of the story, and every song of that week was last sung with few enough misses for
// `missFilter`. Don't use this filter in a LostGameAchievement, because lost songs would count as won.
class StoryModeWeekFilter : public BaseAchievementFilter, public Validated {
 public:
  std::shared_ptr<WeekFilter> weekFilter;
  std::shared_ptr<MissFilter> missFilter;

  static std::shared_ptr<StoryModeWeekFilter> Cleared(int week);  // returns a filter that allows any number of misses

  bool Match(const IAchievementCondition& condition, const std::string& achievementId) override;
  std::string Description(const std::string& achievementId) const override;
  std::string ApplyKeywords(std::string text) const override { return weekFilter->ApplyKeywords(std::move(text)); }
  std::optional<Ref<Sprite>> Icon() const override { return weekFilter->Icon(); }
  bool Validate(const Reader& reader) override;
  static void Describe(Type<StoryModeWeekFilter>& type);
};
