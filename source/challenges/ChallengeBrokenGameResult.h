#pragma once

#include "challenges/ChallengeController.h"

// In the middle of a song: the goal is out of reach.
class ChallengeBrokenGameResult : public Component {
 public:
  Ref<Text> txtContent;
  Ref<SceneObject> btnUnlockWithAds;
  Ref<ChallengeController> challengeController;

  void Show(BaseChallenge& brokenChallenge, ChallengeAchievement& goal, const PlayResult& play);
  void OnClickBtnReplay();
  void OnUnlockByAdsButtonClicked() { challengeController->GetOverByAd(*this, *challenge, *achievement); }

  static void Describe(Type<ChallengeBrokenGameResult>& type);

 private:
  Ref<BaseChallenge> challenge;
  Ref<ChallengeAchievement> achievement;
};
