#pragma once

#include "engine/ui/Text.h"
#include "stage/TextScoreBonusEffect.h"

// Shows score, progress and stars. The stars are earned after 30, 60 and 99 percent of the song.
class SkipballGameUI : public Component {
 public:
  Ref<TextScoreBonusEffect> scoreBonusText;
  Ref<Text> scoreText;
  Ref<SceneObject> progressStar;  // object whose width shows the progress
  Ref<SceneObject> star1, star2, star3;
  Ref<SceneObject> loadingTextObj;
  float progressWidth = 1165;  // canvas units

  void UpdateScoreUI(int score) { scoreText->text = std::to_string(score); }
  void UpdateStarUI(int stars);  // shows this many stars, the last one with an animation
  void UpdateProgressStar(float progress) { progressStar->rect->size.x = progressWidth * progress; }
  void PlayScoreBonusTextEffect(HitRating rating, const std::string& text) {
    scoreBonusText->PlayEffectByState(rating, text, "");
  }
  void ShowLoadingText() { loadingTextObj->Show(); }
  void HideLoadingText();

  void OnUpdate() override;
  static void Describe(Type<SkipballGameUI>& type);

 private:
  int earned = 0;
};
