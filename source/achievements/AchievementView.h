#pragma once

#include "achievements/BaseAchievement.h"
#include "engine/ui/Text.h"

// Shows the texts and pictures of one achievement.
class AchievementView : public Component {
 public:
  Ref<Text> txtTitle, txtContent;
  Ref<Image> icon, secondaryIcon;

  virtual void Show(const BaseAchievement& achievement);

  static void Describe(Type<AchievementView>& type);
};

// A list of achievements. Each row is a copy of the template `row`, which has an AchievementView.
class AchievementRows : public Component {
 protected:
  void Clear();
  AchievementView& BindToUI(const BaseAchievement& achievement);

  Ref<SceneObject> container;  // parent of the rows; Clear destroys all its children
  Ref<SceneObject> row;
};
