#pragma once

#include "achievements/BaseAchievementFilter.h"
#include "engine/files/Resources.h"
#include "state/GameActivity.h"

// Something that a player may achieve: a picture, two texts, and the conditions for it. The kinds below differ in what they
// hear of and when they are listed. Whether it has been achieved is saved under its id.
class BaseAchievement : public DataAsset, public Checked {
 public:
  std::string id;
  Ref<Sprite> icon;
  bool usedSongOrWeekSprite = false;  // beside it, the face of the song's or week's singer
  std::string title, content;         // with the keywords of the conditions
  AchievementFilters filters;

  // Judges something that happened. True: with it, this has been achieved, and that has been saved.
  virtual bool Match(const IGameActivity& activity);
  virtual bool Show() const = 0;  // in the list

  std::string Title() const { return FillInKeywords(title); }
  std::string Content() const { return FillInKeywords(content); }
  std::optional<Ref<Sprite>> SecondaryIcon() const { return usedSongOrWeekSprite ? IconOf(filters) : std::nullopt; }
  bool Collected() const;
  AchievementProgress Progress() const;  // of all its counts

  bool Check(const Reader& reader) override;
  static void Describe(Type<BaseAchievement>& type);

 protected:
  virtual bool Hears(const IGameActivity& activity) const = 0;
  virtual std::string FillInKeywords(const std::string& text) const { return ApplyKeywords(filters, text); }
  bool PassesFilters(const IGameActivity& activity) const;
};

// For songs that were sung to their end, the lesson not counted, and for what a stage lets happen.
class GeneralAchievement : public BaseAchievement {
 public:
  bool show = true;

  bool Show() const override { return show; }
  static void Describe(Type<GeneralAchievement>& type);

 protected:
  bool Hears(const IGameActivity& activity) const override;
};

// Nobody knows of it before it is achieved, by a song that was sung to its end.
class HiddenAchievement : public BaseAchievement {
 public:
  bool Show() const override { return Collected(); }

 protected:
  bool Hears(const IGameActivity& activity) const override;
};

// For songs that were lost.
class LostGameAchievement : public BaseAchievement {
 public:
  bool show = true;

  bool Show() const override { return show; }
  static void Describe(Type<LostGameAchievement>& type);

 protected:
  bool Hears(const IGameActivity& activity) const override { return dynamic_cast<const GameOverActivity*>(&activity); }
};
