#pragma once

#include "engine/ui/Text.h"
#include "state/GameActivityCenter.h"

// How the song goes so far, in a line for each condition that is watched.
class ChallengeGameLiveUpdate : public ActivityHandler {
 public:
  Ref<Text> txtChallengeGameInformation;

  void Handle(IGameActivity& activity) override;

  void OnStart() override;
  static void Describe(Type<ChallengeGameLiveUpdate>& type);

 private:
  void Tell(const PlayResult& play);
};
