#pragma once

#include "achievements/AchievementCollection.h"
#include "achievements/AchievementView.h"
#include "state/GameActivityCenter.h"

// The notification of one new achievement. It disappears by itself.
class AchievementNotificationItemController : public AchievementView {
 public:
  static constexpr float SECONDS = 6, SHRINK_SECONDS = 0.5f;

  void OnEnable() override;
};

// Shows a notification for each new achievement. New notifications replace the previous ones.
class AchievementNotificationController : public AchievementRows {
 public:
  float readingSeconds = 0;  // seconds between two notifications; 0: all appear at once

  void Show(const AchievementCollection::Achievements& achievements);
  void Hide() { Object().Hide(); }
  static void Describe(Type<AchievementNotificationController>& type);

 private:
  Routine ShowOneByOne();

  uint64_t shownFrame = 0;
};

// Checks for new achievements when a song has ended or a stage's animation has fired an event, and shows them. Every scene
// in which a song can end has this component.
class AchievementEventHandler : public ActivityHandler {
 public:
  Ref<AchievementNotificationController> achievementNotificationController;
  Ref<AchievementNotificationController> afterSong;             // shows the achievements of a won song; may be null
  Ref<AchievementNotificationController> afterSongAboveBanner;  // replaces afterSong while an ad banner is loaded
  Ref<AchievementCollection> achievementCollection;

  void Handle(IGameActivity& activity) override;
  static void Describe(Type<AchievementEventHandler>& type);
};
