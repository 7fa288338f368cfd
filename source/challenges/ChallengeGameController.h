#pragma once

#include "gameplay/GameController.h"
#include "state/GameActivityCenter.h"

class ChallengeBrokenGameResult;
class ChallengeGameResult;

// A song that is sung for a goal of the sea chart. It tells of each hit and miss, stops when the goal is out of reach, and
// ends with whether it has been reached.
class ChallengeGameController : public GameController, public IActivityHandler {
 public:
  Ref<ChallengeBrokenGameResult> challengeBrokenGameResult;
  Ref<ChallengeGameResult> challengeGameResult;

  ChallengeGameController();
  const std::string& Id() const override { return id; }
  void Handle(IGameActivity& activity) override;

  void ShowResult() override {}  // once the song has been judged
  void GoToModeSelect();         // past the chart, which is home

  void OnStart() override;
  void OnDestroy() override;
  static void Describe(Type<ChallengeGameController>& type);

 private:
  void PushLiveUpdateActivity();

  const std::string id;
};
