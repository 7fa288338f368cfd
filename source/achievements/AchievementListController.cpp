#include "achievements/AchievementListController.h"

#include <algorithm>

#include "state/stores/LocalRepositories.h"

void AchievementItemController::Show(const BaseAchievement& achievement) {
  AchievementView::Show(achievement);
  const bool isLocked = !achievement.Collected();
  locked->SetActive(isLocked);
  blur->SetActive(isLocked);
  const auto [current, total] = achievement.Progress();
  progressContainer->SetActive(isLocked && total > 0);
  if (progressContainer->IsActiveSelf()) {
    progress->amount = std::clamp(static_cast<float>(current) / static_cast<float>(total), 0.0f, 1.0f);
    txtProgressDetail->text = fmt::format("{} / {}", current, total);
  }
  Object().Show();
}

void AchievementListController::Show() {
  Clear();
  int collected = 0, listed = 0;
  for (const auto& achievement : achievementCollection->AllAchievements()) {
    if (!achievement->Show()) continue;
    SceneObject& row = BindToUI(*achievement).Object();
    if (achievement->Collected()) row.SetSiblingIndex(collected++);
    ++listed;
  }
  txtCollected->text = fmt::format("{} of {}", collected, listed);
}

void AchievementCenterController::ShowAchievementList() {
  txtHat->text = LocalRepositories::Instance().GetAchievementStore().IsHatWet() ? "Wet" : "Dry";
  achievementListController->Show();
  Object().Show();
}

// --- data ------------------------------------------------------------------------------------------------------------

void AchievementItemController::Describe(Type<AchievementItemController>& type) {
  type.Base<AchievementView>()
      .Field("locked", &AchievementItemController::locked)
      .Field("blur", &AchievementItemController::blur)
      .Field("progressContainer", &AchievementItemController::progressContainer)
      .Field("progress", &AchievementItemController::progress)
      .Field("txtProgressDetail", &AchievementItemController::txtProgressDetail);
}
void AchievementListController::Describe(Type<AchievementListController>& type) {
  type.Field("achievementItemTemplate", &AchievementListController::row)
      .Field("achievementContainer", &AchievementListController::container)
      .Field("achievementCollection", &AchievementListController::achievementCollection)
      .Field("txtCollected", &AchievementListController::txtCollected);
}
void AchievementCenterController::Describe(Type<AchievementCenterController>& type) {
  type.Field("achievementListController", &AchievementCenterController::achievementListController)
      .Field("txtHat", &AchievementCenterController::txtHat)
      .Action("ShowAchievementList", &AchievementCenterController::ShowAchievementList);
}

REGISTER_TYPE(AchievementItemController);
REGISTER_TYPE(AchievementListController);
REGISTER_TYPE(AchievementCenterController);
