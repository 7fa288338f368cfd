#pragma once

#include "achievements/BaseAchievement.h"
#include "engine/ui/Text.h"

// One achievement as players see it. What stands around its texts and pictures differs from place to place.
class AchievementView : public Component {
 public:
  Ref<Text> txtTitle, txtContent;
  Ref<Image> icon, secondaryIcon;

  virtual void Show(const BaseAchievement& achievement);

  static void Describe(Type<AchievementView>& type);
};

// Some of them, one below the other: copies of a row that carries an AchievementView.
class AchievementRows : public Component {
 protected:
  void Clear();
  AchievementView& BindToUI(const BaseAchievement& achievement);

  Ref<SceneObject> container;  // holds nothing else
  Ref<SceneObject> row;
};
