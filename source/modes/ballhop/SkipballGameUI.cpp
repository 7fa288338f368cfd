#include "modes/ballhop/SkipballGameUI.h"

#include "audio/MusicController.h"
#include "engine/motion/Tween.h"

void SkipballGameUI::OnUpdate() {
  if (!MusicController::ins->isSongRunning) return;
  const int stars = MusicController::ins->GetGameStarByNotePass(0);
  if (std::exchange(earned, stars) != stars) UpdateStarUI(stars);
}

void SkipballGameUI::UpdateStarUI(int stars) {
  constexpr float HUGE_STAR = 3, SECONDS = 0.15f;
  const Ref<SceneObject> all[] = {star1, star2, star3};
  for (int i = 0; i < 3; ++i) all[i]->SetActive(stars > i);
  if (stars < 1 || stars > 3) return;
  SceneObject& latest = *all[stars - 1];
  latest.scale = glm::vec3(0);
  Sequence(latest).Append(TweenScale(latest, HUGE_STAR, SECONDS)).Append(TweenScale(latest, 1, SECONDS));
}

void SkipballGameUI::HideLoadingText() {
  if (loadingTextObj) loadingTextObj->Hide();
}

void SkipballGameUI::Describe(Type<SkipballGameUI>& type) {
  type.Field("scoreBonusText", &SkipballGameUI::scoreBonusText)
      .Field("scoreText", &SkipballGameUI::scoreText)
      .Field("progressStar", &SkipballGameUI::progressStar)
      .Field("star1", &SkipballGameUI::star1)
      .Field("star2", &SkipballGameUI::star2)
      .Field("star3", &SkipballGameUI::star3)
      .Field("loadingTextObj", &SkipballGameUI::loadingTextObj)
      .Field("progressWidth", &SkipballGameUI::progressWidth)
      .Action("UpdateScoreUI", &SkipballGameUI::UpdateScoreUI)
      .Action("UpdateStarUI", &SkipballGameUI::UpdateStarUI)
      .Action("UpdateProgressStar", &SkipballGameUI::UpdateProgressStar)
      .Action("ShowLoadingText", &SkipballGameUI::ShowLoadingText)
      .Action("HideLoadingText", &SkipballGameUI::HideLoadingText);
}
REGISTER_TYPE(SkipballGameUI);
