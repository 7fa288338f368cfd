#pragma once

#include "achievements/BaseAchievementFilter.h"
#include "engine/files/Resources.h"
#include "state/GameActivity.h"

// An achievement: a picture, two texts, and the conditions for earning it. Derived classes decide which events count, such
// as a won song, and when the list of achievements shows the achievement. Earned achievements are saved by id.
class BaseAchievement : public DataAsset, public Validated {
 public:
  std::string id;
  Ref<Sprite> icon;
  bool usedSongOrWeekSprite = false;  // true: also shows the picture of a singer, which comes from `filters`
  std::string title, content;         // may contain keywords such as "~singer~", which the filters replace
  AchievementFilters filters;

  // If `activity` completes the achievement, saves the achievement as earned and returns true.
  virtual bool Match(const IGameActivity& activity);
  virtual bool Show() const = 0;  // returns whether the list of achievements shows this one

  std::string Title() const { return FillInKeywords(title); }
  std::string Content() const { return FillInKeywords(content); }
  std::optional<Ref<Sprite>> SecondaryIcon() const { return usedSongOrWeekSprite ? IconOf(filters) : std::nullopt; }
  bool Collected() const;
  AchievementProgress Progress() const;  // the sum of all counters in `filters`

  bool Validate(const Reader& reader) override;
  static void Describe(Type<BaseAchievement>& type);

 protected:
  virtual bool AppliesTo(const IGameActivity& activity) const = 0;
  virtual std::string FillInKeywords(const std::string& text) const { return ApplyKeywords(filters, text); }
  bool PassesFilters(const IGameActivity& activity) const;
};

// An achievement for winning a song, or for an event in a stage's animation. The tutorial doesn't count.
class GeneralAchievement : public BaseAchievement {
 public:
  bool show = true;

  bool Show() const override { return show; }
  static void Describe(Type<GeneralAchievement>& type);

 protected:
  bool AppliesTo(const IGameActivity& activity) const override;
};

// An achievement for winning a song other than the tutorial. The list of achievements only shows it once the player has
// earned it.
class HiddenAchievement : public BaseAchievement {
 public:
  bool Show() const override { return Collected(); }

 protected:
  bool AppliesTo(const IGameActivity& activity) const override;
};

// An achievement for losing a song, even the tutorial.
class LostGameAchievement : public BaseAchievement {
 public:
  bool show = true;

  bool Show() const override { return show; }
  static void Describe(Type<LostGameAchievement>& type);

 protected:
  bool AppliesTo(const IGameActivity& activity) const override { return dynamic_cast<const GameOverActivity*>(&activity); }
};
