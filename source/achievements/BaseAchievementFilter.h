#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/base/Kinds.h"
#include "engine/draw/Sprite.h"
#include "state/AchievementConditions.h"

// How far something has been counted, and how far it goes. 0 of 0 where nothing is counted; it may go on beyond its end.
struct AchievementProgress {
  int current = 0, total = 0;
};

// One condition of an achievement or of a challenge's goal. Data lists them by their type's name. Several owners may share
// one, so it is told for whom it is asked.
class BaseAchievementFilter : public Referable {
 public:
  // Exactly once for each thing that happens, since some count.
  virtual bool Match(const IAchievementCondition& condition, const std::string& achievementId) = 0;
  virtual AchievementProgress Progress(const std::string& /*achievementId*/) const { return {}; }
  virtual std::string Description(const std::string& achievementId) const = 0;  // one line, with colours

  // Some speak for a song: they fill in the words of their owner's texts ...
  virtual std::string ApplyKeywords(std::string text) const { return text; }
  // ... and know the singer's face. Nothing: it speaks for no song; null: there is no picture.
  virtual std::optional<Ref<Sprite>> Icon() const { return std::nullopt; }
};

using AchievementFilters = std::vector<std::shared_ptr<BaseAchievementFilter>>;

// The first face among them.
std::optional<Ref<Sprite>> IconOf(const AchievementFilters& filters);
std::string ApplyKeywords(const AchievementFilters& filters, std::string text);
bool HasGaps(const AchievementFilters& filters);  // one of them could not be read, and the log says why

// The play that is over, won or lost; none for anything else that may have happened.
const PlayResult* PlayOf(const IAchievementCondition& condition);

// A condition that looks at such a play and remembers nothing.
class PlayFilter : public BaseAchievementFilter {
 public:
  bool Match(const IAchievementCondition& condition, const std::string&) final {
    const PlayResult* play = PlayOf(condition);
    return play && Passes(*play);
  }
  virtual bool Passes(const PlayResult& play) const = 0;
};

std::string FillIn(std::string text, std::string_view keyword, const std::string& words);  // wherever it stands

// Of the lines that a goal shows: what holds, and what does not.
struct ConditionColors {
  static constexpr const char* PassColor = "#00FF00";
  static constexpr const char* FailColor = "#FF0000";
};
std::string Colored(const char* color, const std::string& text);
std::string ShownNumber(double number);  // 90 or 12.5, as the player's language writes it
