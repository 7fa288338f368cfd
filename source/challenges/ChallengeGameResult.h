#pragma once

#include "challenges/ChallengeController.h"
#include "hud/ZarboGameResult.h"

// The result panel at the end of a challenge's song: whether the goal was reached, and where to go next.
class ChallengeGameResult : public ZarboGameResult {
 public:
  Ref<Text> txtGameResult;
  Ref<SceneObject> forReached, forMissed;
  Ref<ChallengeController> challengeController;

  void Show(BaseChallenge& playedChallenge, ChallengeAchievement& goal, const FinishedGameActivity& song);
  void OnClickBtnUnlockAndNext() override;
  void OnClickBtnNext() override;

  void OnStart() override {}
  static void Describe(Type<ChallengeGameResult>& type);

 protected:
  void ClearInfo() override {}
  Routine UpdateInfo() override;

 private:
  bool isReached = false;
  Ref<BaseChallenge> challenge;
  Ref<ChallengeAchievement> achievement;
};
