#include "challenges/ChallengeAchievementItemController.h"

#include "core/DisplayUtils.h"

static constexpr float FADED = 0.3f;

void ChallengeAchievementItemController::Show(ChallengeAchievement& goal, const std::string& challengeId) {
  const bool isDone = goal.IsGotOver(challengeId), isBought = isDone && goal.IsGotOverByAds(challengeId);
  challengeAchievement = goal;
  icon->sprite = goal.songFilter->Icon().value_or(nullptr);
  icon->SetEnabled(icon->sprite != nullptr);
  icon->color = Color(1, 1, 1, isDone ? 1 : FADED);
  collectedIcon->SetActive(isDone && !isBought);
  byPassIcon->SetActive(isBought);
  DisplayUtils::FitHeightToSprite(*icon);
  txtTitle->text = goal.Title();
}

void ChallengeAchievementItemController::Describe(Type<ChallengeAchievementItemController>& type) {
  type.Field("icon", &ChallengeAchievementItemController::icon)
      .Field("txtTitle", &ChallengeAchievementItemController::txtTitle)
      .Field("collectedIcon", &ChallengeAchievementItemController::collectedIcon)
      .Field("byPassIcon", &ChallengeAchievementItemController::byPassIcon)
      .Field("chosen", &ChallengeAchievementItemController::chosen)
      .Action("OnClick", &ChallengeAchievementItemController::OnClick);
}
REGISTER_TYPE(ChallengeAchievementItemController);
