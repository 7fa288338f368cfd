#include "modes/ballhop/SkipballGameUI.h"

#include "audio/MusicController.h"
#include "engine/motion/Tween.h"

REGISTER_TYPE(SkipballGameUI);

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
