#pragma once

#include "engine/ui/Text.h"
#include "state/GameActivityCenter.h"

// Shows the numbers that matter for the goal, such as the misses, while a challenge's song is running.
class ChallengeGameLiveUpdate : public ActivityHandler {
 public:
  Ref<Text> txtChallengeGameInformation;

  void Handle(IGameActivity& activity) override;

  void OnStart() override;
  static void Describe(Type<ChallengeGameLiveUpdate>& type);

 private:
  void ShowProgress(const PlayResult& play);
};
