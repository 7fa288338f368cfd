#include "challenges/ChallengeBrokenGameResult.h"

#include "gameplay/SongExit.h"
#include "hud/GameUI.h"

void ChallengeBrokenGameResult::Show(BaseChallenge& brokenChallenge, ChallengeAchievement& goal, const PlayResult& play) {
  challenge = brokenChallenge;
  achievement = goal;
  txtContent->text = goal.LiveUpdate(play);
  btnUnlockWithAds->SetActive(!goal.IsGotOver(challenge->id));
  Object().Show();
}

void ChallengeBrokenGameResult::OnClickBtnReplay() {
  if (GameUI::ins->BeginToLeave()) SongExit::ins->PlayAgain();
}

void ChallengeBrokenGameResult::Describe(Type<ChallengeBrokenGameResult>& type) {
  type.Field("txtContent", &ChallengeBrokenGameResult::txtContent)
      .Field("btnUnlockWithAds", &ChallengeBrokenGameResult::btnUnlockWithAds)
      .Field("challengeController", &ChallengeBrokenGameResult::challengeController)
      .Action("OnClickBtnReplay", &ChallengeBrokenGameResult::OnClickBtnReplay)
      .Action("OnUnlockByAdsButtonClicked", &ChallengeBrokenGameResult::OnUnlockByAdsButtonClicked);
}
REGISTER_TYPE(ChallengeBrokenGameResult);
