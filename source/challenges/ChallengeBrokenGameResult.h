#pragma once

#include "challenges/ChallengeController.h"

// The panel that interrupts a song when its goal can no longer be reached.
class ChallengeBrokenGameResult : public Component {
 public:
  Ref<Text> txtContent;
  Ref<SceneObject> btnUnlockWithAds;
  Ref<ChallengeController> challengeController;

  void Show(BaseChallenge& brokenChallenge, ChallengeAchievement& goal, const PlayResult& play);
  void OnClickBtnReplay();
  void OnUnlockByAdsButtonClicked() { challengeController->SkipGoalByAd(*this, *challenge, *achievement); }

  static void Describe(Type<ChallengeBrokenGameResult>& type);

 private:
  Ref<BaseChallenge> challenge;
  Ref<ChallengeAchievement> achievement;
};
