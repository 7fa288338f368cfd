#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/base/TypedObject.h"
#include "engine/draw/Sprite.h"
#include "state/AchievementConditions.h"

// The progress of a counter: `current` of `total`. `current` may be greater than `total`. Both are 0 if nothing is counted.
struct AchievementProgress {
  int current = 0, total = 0;
};

// A filter: a condition of an achievement or of a challenge's goal. Some filters keep a separate count for each achievement,
// so most functions need the achievement's id.
class BaseAchievementFilter : public Referable {
 public:
  // Checks an event, which `condition` describes. Call this exactly once for each event, because some filters keep a running
  // count.
  virtual bool Match(const IAchievementCondition& condition, const std::string& achievementId) = 0;
  virtual AchievementProgress Progress(const std::string& /*achievementId*/) const { return {}; }
  virtual std::string Description(const std::string& achievementId) const = 0;  // returns one line of text, with colour tags

  // Replaces the keywords that this filter knows, such as "~singer~", in a text of the achievement.
  virtual std::string ApplyKeywords(std::string text) const { return text; }
  // Filters for a song or a week, and counters with such a filter, return the singer's picture, or null if there is none.
  // Other filters return nullopt.
  virtual std::optional<Ref<Sprite>> Icon() const { return std::nullopt; }
};

using AchievementFilters = std::vector<std::shared_ptr<BaseAchievementFilter>>;

// Returns the icon of the first filter that has one.
std::optional<Ref<Sprite>> IconOf(const AchievementFilters& filters);
std::string ApplyKeywords(const AchievementFilters& filters, std::string text);
bool HasUnreadable(const AchievementFilters& filters);  // true: a filter couldn't be read, and the log says why

// Returns the result of the won or lost song that `condition` describes, or null if it describes another event.
const PlayResult* FindPlayResult(const IAchievementCondition& condition);

// A filter that only looks at the result of a song, and keeps no state.
class PlayResultFilter : public BaseAchievementFilter {
 public:
  bool Match(const IAchievementCondition& condition, const std::string&) final {
    const PlayResult* play = FindPlayResult(condition);
    return play && Passes(*play);
  }
  virtual bool Passes(const PlayResult& play) const = 0;
};

std::string ReplaceKeyword(std::string text, std::string_view keyword, const std::string& words);

// Text colours: green for a condition that is met, red for one that isn't.
struct ConditionColors {
  static constexpr const char* PassColor = "#00FF00";
  static constexpr const char* FailColor = "#FF0000";
};
std::string Colored(const char* color, const std::string& text);
std::string LocalizedNumber(double number);  // formats the number for the player's language, with up to two decimals
