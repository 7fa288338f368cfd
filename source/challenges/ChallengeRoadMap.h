#pragma once

#include "achievements/ChallengeAchievement.h"

// A challenge, drawn as a harbour on the map. Passing one of its goals opens the next challenges.
class BaseChallenge : public Referable, public IChallenge, public Validated {
 public:
  // The challenge and the goal that are being played or were played last. Kept across scenes.
  static inline Ref<BaseChallenge> PlayingChallenge;
  static inline Ref<ChallengeAchievement> PlayingChallengeAchievement;

  std::string id;
  std::vector<std::shared_ptr<ChallengeAchievement>> challengeAchievements;
  std::vector<std::string> nextIds;
  std::vector<Ref<BaseChallenge>> nextChallenges;  // the challenges with the ids in nextIds
  // True if the challenge is open to the player. Set each time the map is built. If several challenges lead to this one,
  // only the one that is checked last can open it.
  bool CanPlay = false;

  bool HasNextChallenge() const { return !nextChallenges.empty(); }
  bool IsGotOver() const;
  bool Locked() const { return !CanPlay && !IsGotOver(); }

  void SetPlaying(ChallengeAchievement& goal);
  bool IsBroke(const PlayResult& playResult) const override;
  bool Match(const IGameActivity& activity) override;  // checks the goal that is being played, and saves it if passed

  bool Validate(const Reader& reader) override;
  static void Describe(Type<BaseChallenge>& type);
};

class GeneralChallenge : public BaseChallenge {};

// A challenge whose goals can only be passed by watching advertisements.
class EmptyChallenge : public BaseChallenge {
 public:
  bool Match(const IGameActivity&) override { return false; }
};

// All challenges, and the id of the first one. Paths may split and meet again, but never form a loop.
class ChallengeRoadMap : public DataAsset, public Validated {
 public:
  std::string start;
  std::vector<std::shared_ptr<BaseChallenge>> challenges;

  BaseChallenge& StartChallenge() const { return *Ref(Find(start)); }
  BaseChallenge* Find(const std::string& id) const;

  bool Validate(const Reader& reader) override;
  static void Describe(Type<ChallengeRoadMap>& type);
};
