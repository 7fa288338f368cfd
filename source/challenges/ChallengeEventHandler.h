#pragma once

#include "state/GameActivityCenter.h"

// Judges the goal that is being played. It hears of a song before the game's controller does, so what that shows then has
// been saved already.
class ChallengeEventHandler : public ActivityHandler {
 public:
  static constexpr StartRank START_RANK = StartRank::SERVICE;

  void Handle(IGameActivity& activity) override;
  static void Describe(Type<ChallengeEventHandler>&) {}

 private:
  void Watch(const ChallengeLiveUpdateActivity& update);
  void Judge(const FinishedGameActivity& song);
};
