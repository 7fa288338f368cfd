#pragma once

#include "achievements/BaseAchievement.h"
#include "achievements/SongFilter.h"

// A goal of a challenge: a song, how hard it is played, and conditions of which those with numbers are watched while it is
// sung. Whether it has been passed is saved for each challenge that has this goal.
class ChallengeAchievement : public BaseAchievement {
 public:
  std::shared_ptr<SongFilter> songFilter;
  Difficulty difficultMode = Difficulty::normal;

  // Saves nothing itself. Whoever asks again about the same play gets the same answer, and nothing counts twice.
  bool Match(const IGameActivity& activity) override;
  bool Show() const override { return true; }

  std::string SongId() const;
  std::string Description() const;  // a line for each condition
  bool IsBroke(const PlayResult& play) const;
  std::string LiveUpdate(const PlayResult& play) const;  // a line for each watched one
  std::string EndUpdate(const PlayResult& play) const;

  using ChallengeId = const std::string&;
  bool IsGotOver(ChallengeId challenge) const;
  bool IsGotOverByAds(ChallengeId challenge) const;
  void MarkGotOver(ChallengeId challenge) const;  // by singing, which counts more than an advertisement
  void MarkGotOverByAds(ChallengeId challenge) const;

  bool Check(const Reader& reader) override;
  static void Describe(Type<ChallengeAchievement>& type);

 protected:
  bool Hears(const IGameActivity& activity) const override { return dynamic_cast<const FinishedGameActivity*>(&activity); }
  std::string FillInKeywords(const std::string& text) const override {
    return songFilter->ApplyKeywords(BaseAchievement::FillInKeywords(text));
  }

 private:
  std::vector<const NumberFilter*> GetCheckerFilters() const;

  std::string judgedActivity;
  bool hasPassed = false;
};
