#include "achievements/AchievementNotificationController.h"

#include <utility>

#include "ads/AdsManager.h"
#include "ads/FullScreenAd.h"
#include "engine/Engine.h"
#include "engine/motion/Tween.h"
#include "state/stores/LocalRepositories.h"

// Makes the notification disappear SECONDS after it was shown.
void AchievementNotificationItemController::OnEnable() {
  KillTweens(Object());
  TweenScale(Object(), 0, SHRINK_SECONDS).SetDelay(SECONDS);
}

// Adds notifications for these achievements, and removes the notifications of earlier frames.
void AchievementNotificationController::Show(const AchievementCollection::Achievements& achievements) {
  Log::Info("Show achievements: {}", achievements.size());
  if (achievements.empty()) return;
  if (std::exchange(shownFrame, engine->clock.frame) != engine->clock.frame) Clear();
  for (const auto& achievement : achievements) BindToUI(*achievement).Object().Hide();
  Object().Show();
  StopRoutines();
  Run(ShowOneByOne());
}

Routine AchievementNotificationController::ShowOneByOne() {
  co_await Until([] { return !FullScreenAd::IsShown(); });  // an ad would hide the notifications
  std::vector<Ref<SceneObject>> hidden;
  for (const auto& notification : container->Children())
    if (!notification->IsBeingDestroyed() && !notification->IsActiveSelf()) hidden.emplace_back(*notification);
  for (const Ref<SceneObject>& notification : hidden) {
    notification->Show();
    if (readingSeconds > 0) co_await Seconds(readingSeconds);
  }
}

// --- checking the achievements ---------------------------------------------------------------------------------------

HANDLES_ACTIVITIES(AchievementEventHandler, FinishedGameActivity, GameOverActivity, ActionEventActivity);

void AchievementEventHandler::Handle(IGameActivity& activity) {
  Log::Info("Handle activity: {}, type: {}", activity.Id(), ClassName(activity));
  const bool isWon = dynamic_cast<const FinishedGameActivity*>(&activity),
             isLost = dynamic_cast<const GameOverActivity*>(&activity);
  if (isWon || isLost) LocalRepositories::Instance().GetAchievementStore().SetHatWet(isLost);
  const Ref<AchievementNotificationController>& ending = AdsManager::HasBannerView() ? afterSongAboveBanner : afterSong;
  (isWon && ending ? ending : achievementNotificationController)->Show(achievementCollection->Match(activity));
}

// --- data ------------------------------------------------------------------------------------------------------------

void AchievementNotificationController::Describe(Type<AchievementNotificationController>& type) {
  type.Field("collectedAchievementContainer", &AchievementNotificationController::container)
      .Field("collectedAchievementTemplate", &AchievementNotificationController::row)
      .Field("readingSeconds", &AchievementNotificationController::readingSeconds)
      .Action("Hide", &AchievementNotificationController::Hide);
}
void AchievementEventHandler::Describe(Type<AchievementEventHandler>& type) {
  type.Field("achievementNotificationController", &AchievementEventHandler::achievementNotificationController)
      .Field("afterSong", &AchievementEventHandler::afterSong)
      .Field("afterSongAboveBanner", &AchievementEventHandler::afterSongAboveBanner)
      .Field("achievementCollection", &AchievementEventHandler::achievementCollection);
}

REGISTER_TYPE(AchievementNotificationItemController);
REGISTER_TYPE(AchievementNotificationController);
REGISTER_TYPE(AchievementEventHandler);
