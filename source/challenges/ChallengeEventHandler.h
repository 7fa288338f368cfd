#pragma once

#include "state/GameActivityCenter.h"

// Checks whether the current song has reached or missed its goal. It is called before ChallengeGameController, so the result
// is saved before it is shown.
class ChallengeEventHandler : public ActivityHandler {
 public:
  static constexpr StartRank START_RANK = StartRank::SERVICE;

  void Handle(IGameActivity& activity) override;
  static void Describe(Type<ChallengeEventHandler>&) {}

 private:
  void Watch(const ChallengeLiveUpdateActivity& update);
  void Judge(const FinishedGameActivity& song);
};
