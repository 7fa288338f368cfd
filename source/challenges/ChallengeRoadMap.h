#pragma once

#include "achievements/ChallengeAchievement.h"

// A harbour of the sea chart: some goals, and the harbours to which the way is open once one of these has been passed.
class BaseChallenge : public Referable, public IChallenge, public Checked {
 public:
  // What is being played, or was last. They stay as they are across scenes.
  static inline Ref<BaseChallenge> PlayingChallenge;
  static inline Ref<ChallengeAchievement> PlayingChallengeAchievement;

  std::string id;
  std::vector<std::shared_ptr<ChallengeAchievement>> challengeAchievements;
  std::vector<std::string> nextIds;
  std::vector<Ref<BaseChallenge>> nextChallenges;  // the same, once the chart has found them
  bool CanPlay = false;                            // the way here is open; the chart knows when it is drawn

  bool HasNextChallenge() const { return !nextChallenges.empty(); }
  bool IsGotOver() const;
  bool Locked() const { return !CanPlay && !IsGotOver(); }

  void SetPlaying(ChallengeAchievement& goal);
  bool IsBroke(const PlayResult& playResult) const override;
  bool Match(const IGameActivity& activity) override;  // of the goal that is played, and saves that it has been passed

  bool Check(const Reader& reader) override;
  static void Describe(Type<BaseChallenge>& type);
};

class GeneralChallenge : public BaseChallenge {};

// A harbour that nobody can reach by singing.
class EmptyChallenge : public BaseChallenge {
 public:
  bool Match(const IGameActivity&) override { return false; }
};

// All harbours, and where one sets out. Courses part and may meet again, but never lead back.
class ChallengeRoadMap : public DataAsset, public Checked {
 public:
  std::string start;
  std::vector<std::shared_ptr<BaseChallenge>> challenges;

  BaseChallenge& StartChallenge() const { return *Ref(Find(start)); }
  BaseChallenge* Find(const std::string& id) const;

  bool Check(const Reader& reader) override;
  static void Describe(Type<ChallengeRoadMap>& type);
};
