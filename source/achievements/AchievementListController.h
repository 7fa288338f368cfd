#pragma once

#include "achievements/AchievementCollection.h"
#include "achievements/AchievementView.h"

// A row of the achievement list. Achievements that the player doesn't have yet are locked, and show their progress.
class AchievementItemController : public AchievementView {
 public:
  Ref<SceneObject> locked, blur;  // shown while the achievement is locked: a lock, and a pale layer over the picture
  Ref<SceneObject> progressContainer;
  Ref<Image> progress;
  Ref<Text> txtProgressDetail;

  void Show(const BaseAchievement& achievement) override;
  static void Describe(Type<AchievementItemController>& type);
};

// The list of all visible achievements, starting with those that the player already has.
class AchievementListController : public AchievementRows {
 public:
  Ref<AchievementCollection> achievementCollection;
  Ref<Text> txtCollected;  // "3 of 10": how many of the listed achievements the player has

  void Show();
  static void Describe(Type<AchievementListController>& type);
};

// The screen with the achievement list.
class AchievementCenterController : public Component {
 public:
  Ref<AchievementListController> achievementListController;
  // Says whether the singer's hat is "Wet" or "Dry". A singer who loses a song falls into the water, and the hat stays wet
  // until a song is won.
  Ref<Text> txtHat;

  void ShowAchievementList();
  static void Describe(Type<AchievementCenterController>& type);
};
