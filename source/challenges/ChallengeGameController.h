#pragma once

#include "gameplay/GameController.h"
#include "state/GameActivityCenter.h"

class ChallengeBrokenGameResult;
class ChallengeGameResult;

// Runs the song of a challenge. Reports each hit and miss, stops the song when the goal can no longer be reached, and shows
// at the end whether it was reached.
class ChallengeGameController : public GameController, public IActivityHandler {
 public:
  Ref<ChallengeBrokenGameResult> challengeBrokenGameResult;
  Ref<ChallengeGameResult> challengeGameResult;

  ChallengeGameController();
  const std::string& Id() const override { return id; }
  void Handle(IGameActivity& activity) override;

  void ShowResult() override {}  // does nothing: Handle() shows the result, after the goal has been checked
  void GoToModeSelect();

  void OnStart() override;
  void OnDestroy() override;
  static void Describe(Type<ChallengeGameController>& type);

 private:
  void PushLiveUpdateActivity();

  const std::string id;
};
