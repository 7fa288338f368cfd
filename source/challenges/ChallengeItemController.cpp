#include "challenges/ChallengeItemController.h"

#include "core/CommonExtensions.h"

static constexpr float UNSEEN = 0.0001f;  // an alpha too low to be seen

void ChallengeItemController::Show(BaseChallenge& shown, ChallengeLinkSide side, ChallengeAchievementDetail& detail) {
  using enum ChallengeLinkSide;
  challenge = shown;
  challengeAchievementDetail = detail;
  CommonExtensions::SetAlpha(*left, side == Center || side == Right ? 1 : UNSEEN);
  CommonExtensions::SetAlpha(*right, side == Center || side == Left ? 1 : UNSEEN);
  lockObject->SetActive(shown.Locked());
  bottom->SetActive(shown.HasNextChallenge());
  flag->SetActive(shown.IsGotOver());
  ShowChallengeAchievements();
}

// Replaces the objects for the goals. The first child of their container isn't a goal, and stays.
void ChallengeItemController::ShowChallengeAchievements() {
  SceneObject& container = *challengeAchievementContainer;
  CommonExtensions::DestroyAllChildren<ChallengeAchievementItemController>(container);
  int place = 0;
  for (const auto& goal : challenge->challengeAchievements) {
    auto& row = Instantiate(*challengeAchievementPrefab, &container).Need<ChallengeAchievementItemController>();
    row.Show(*goal, challenge->id);
    row.Object().SetSiblingIndex(++place);
    row.OnPlayingChallengeEvent.Add(this, &ChallengeItemController::Open);
  }
}

void ChallengeItemController::Describe(Type<ChallengeItemController>& type) {
  type.Field("left", &ChallengeItemController::left)
      .Field("right", &ChallengeItemController::right)
      .Field("bottom", &ChallengeItemController::bottom)
      .Field("flag", &ChallengeItemController::flag)
      .Field("lockObject", &ChallengeItemController::lockObject)
      .Field("challengeAchievementContainer", &ChallengeItemController::challengeAchievementContainer)
      .Field("challengeAchievementPrefab", &ChallengeItemController::challengeAchievementPrefab);
}
REGISTER_TYPE(ChallengeItemController);
