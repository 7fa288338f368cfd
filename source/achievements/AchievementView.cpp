#include "achievements/AchievementView.h"

#include "core/CommonExtensions.h"

void AchievementView::Show(const BaseAchievement& achievement) {
  txtTitle->text = achievement.Title();
  txtContent->text = achievement.Content();
  icon->sprite = achievement.icon;
  const auto face = achievement.SecondaryIcon();
  secondaryIcon->Object().SetActive(face.has_value());
  if (face) secondaryIcon->sprite = *face;
}

// Destroys all rows, including hidden ones.
void AchievementRows::Clear() { CommonExtensions::DestroyAllChildren(*container); }

AchievementView& AchievementRows::BindToUI(const BaseAchievement& achievement) {
  auto& view = Instantiate(*row, &*container).Need<AchievementView>();
  view.Show(achievement);
  return view;
}

void AchievementView::Describe(Type<AchievementView>& type) {
  type.Field("txtTitle", &AchievementView::txtTitle)
      .Field("txtContent", &AchievementView::txtContent)
      .Field("icon", &AchievementView::icon)
      .Field("secondaryIcon", &AchievementView::secondaryIcon);
}
