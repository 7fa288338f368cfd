#pragma once

#include "achievements/AchievementCollection.h"
#include "achievements/AchievementView.h"
#include "state/GameActivityCenter.h"

// Tells of one new achievement, and goes by itself.
class AchievementNotificationItemController : public AchievementView {
 public:
  static constexpr float SECONDS = 6, SHRINK_SECONDS = 0.5f;

  void OnEnable() override;
};

// All that was achieved in one moment, in place of what was achieved before.
class AchievementNotificationController : public AchievementRows {
 public:
  float readingSeconds = 0;  // for each, where the next one covers its words; else all land at once

  void Show(const AchievementCollection::Achievements& achievements);
  void Hide() { Object().Hide(); }
  static void Describe(Type<AchievementNotificationController>& type);

 private:
  Routine Land();

  uint64_t shownFrame = 0;
};

// Hears of songs that are over and of what stages let happen, and has them judged. It stands in every scene where a song can
// end.
class AchievementEventHandler : public ActivityHandler {
 public:
  Ref<AchievementNotificationController> achievementNotificationController;
  Ref<AchievementNotificationController> afterSong;             // where the singers take their bow; none: the same
  Ref<AchievementNotificationController> afterSongAboveBanner;  // while an advertisement lies at the lower edge
  Ref<AchievementCollection> achievementCollection;

  void Handle(IGameActivity& activity) override;
  static void Describe(Type<AchievementEventHandler>& type);
};
