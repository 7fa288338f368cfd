#pragma once

#include "achievements/BaseAchievement.h"
#include "achievements/SongFilter.h"

// A goal of a challenge: sing a certain song at a certain difficulty, and pass all `filters`. Filters for numbers, such as
// the score, are also checked during the song. Each challenge saves which of its goals have been passed.
class ChallengeAchievement : public BaseAchievement {
 public:
  std::shared_ptr<SongFilter> songFilter;
  Difficulty difficultMode = Difficulty::normal;

  // Returns whether the goal has been reached; the caller has to save the result. A second call for the same activity
  // returns the same result, and counts nothing twice.
  bool Match(const IGameActivity& activity) override;
  bool Show() const override { return true; }

  std::string SongId() const;
  std::string Description() const;  // returns one line for each filter
  bool IsBroke(const PlayResult& play) const;
  // Returns a line for each NumberFilter. For example, "Miss < 5: 3" means 3 misses so far, and the goal needs fewer than 5.
  std::string LiveUpdate(const PlayResult& play) const;
  std::string EndUpdate(const PlayResult& play) const;

  using ChallengeId = const std::string&;
  bool IsGotOver(ChallengeId challenge) const;
  bool IsGotOverByAds(ChallengeId challenge) const;
  void MarkGotOver(ChallengeId challenge) const;  // saves that the goal was passed by singing, not by an advertisement
  void MarkGotOverByAds(ChallengeId challenge) const;

  bool Validate(const Reader& reader) override;
  static void Describe(Type<ChallengeAchievement>& type);

 protected:
  bool AppliesTo(const IGameActivity& activity) const override {
    return dynamic_cast<const FinishedGameActivity*>(&activity);
  }
  std::string FillInKeywords(const std::string& text) const override {
    return songFilter->ApplyKeywords(BaseAchievement::FillInKeywords(text));
  }

 private:
  std::vector<const NumberFilter*> GetCheckerFilters() const;

  std::string judgedActivity;
  bool hasPassed = false;
};
