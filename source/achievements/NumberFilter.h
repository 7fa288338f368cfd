#pragma once

#include "achievements/BaseAchievementFilter.h"
#include "core/CommonExtensions.h"

// Compares a number of a song's result, such as the score, with a limit. Challenges also use it during the song, to show the
// current number and to notice when the limit can no longer be met.
class NumberFilter : public PlayResultFilter {
 public:
  // The kind of number that is compared, such as the score.
  struct Kind {
    const char* field;  // name of the limit in data files, such as "totalMiss"
    const char* label;
    double (*read)(const PlayResult& play);
    bool isPercent = false;
  };

  double limit = 0;
  CompareMode compareModes = CompareMode::LESS_THAN;

  bool Passes(const PlayResult& play) const final;
  std::string Description(const std::string& achievementId) const override;

  bool IsBroke(const PlayResult& play) const;
  std::string LiveUpdate(const PlayResult& play) const;
  std::string EndUpdate(const PlayResult& play) const;

 protected:
  explicit NumberFilter(const Kind& kind) : kind(kind) {}

 private:
  std::string Line(const PlayResult& play, const char* unit) const;
  const char* Unit() const { return kind.isPercent ? "%" : ""; }

  const Kind& kind;
};

template <const NumberFilter::Kind& KIND>
class NumberFilterOf : public NumberFilter {
 public:
  NumberFilterOf() : NumberFilter(KIND) {}
  static void Describe(Type<NumberFilterOf>& type) {
    type.Field(KIND.field, &NumberFilterOf::limit).Field("compareModes", &NumberFilterOf::compareModes);
  }
};

namespace NumberKinds {

using Kind = NumberFilter::Kind;
inline constexpr Kind PERFECT{"perfect", "Perfect", [](const PlayResult& play) -> double { return play.PerfectCount; }};
inline constexpr Kind GOOD{"good", "Good", [](const PlayResult& play) -> double { return play.GoodCount; }};
inline constexpr Kind COOL{"cool", "Cool", [](const PlayResult& play) -> double { return play.CoolCount; }};
inline constexpr Kind MISS{"totalMiss", "Miss", [](const PlayResult& play) -> double { return play.MissCount; }};
inline constexpr Kind SCORE{"score", "Score", [](const PlayResult& play) -> double { return play.Score; }};
inline constexpr Kind ACCURACY{"accuracy", "Accuracy", [](const PlayResult& play) -> double { return play.Accuracy; }, true};

}  // namespace NumberKinds

class PerfectFilter : public NumberFilterOf<NumberKinds::PERFECT> {};
class GoodFilter : public NumberFilterOf<NumberKinds::GOOD> {};
class CoolFilter : public NumberFilterOf<NumberKinds::COOL> {};
class ScoreFilter : public NumberFilterOf<NumberKinds::SCORE> {};
class AccuracyFilter : public NumberFilterOf<NumberKinds::ACCURACY> {};

class MissFilter : public NumberFilterOf<NumberKinds::MISS> {
 public:
  static std::shared_ptr<MissFilter> UnlimitMissFilter();  // returns a filter that allows any number of misses
  bool IsUnlimited() const;

  std::string Description(const std::string& achievementId) const override;
};
