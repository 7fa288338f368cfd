#pragma once

#include "achievements/AchievementCollection.h"
#include "achievements/AchievementView.h"

// A row of the list. What is still to be achieved is locked, and shows how far its count is.
class AchievementItemController : public AchievementView {
 public:
  Ref<SceneObject> locked, blur;  // what lies over the picture, and what takes its colour
  Ref<SceneObject> progressContainer;
  Ref<Image> progress;
  Ref<Text> txtProgressDetail;

  void Show(const BaseAchievement& achievement) override;
  static void Describe(Type<AchievementItemController>& type);
};

// All achievements that may be seen, those that the player has first.
class AchievementListController : public AchievementRows {
 public:
  Ref<AchievementCollection> achievementCollection;
  Ref<Text> txtCollected;  // how many of them

  void Show();
  static void Describe(Type<AchievementListController>& type);
};

// The screen with that list.
class AchievementCenterController : public Component {
 public:
  Ref<AchievementListController> achievementListController;
  Ref<Text> txtHat;  // how the latest song has left it

  void ShowAchievementList();
  static void Describe(Type<AchievementCenterController>& type);
};
