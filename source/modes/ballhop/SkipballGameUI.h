#pragma once

#include "engine/ui/Text.h"
#include "stage/TextScoreBonusEffect.h"

// A small display for a scene that counts by stars: each third of a song that is done earns one.
class SkipballGameUI : public Component {
 public:
  Ref<TextScoreBonusEffect> scoreBonusText;
  Ref<Text> scoreText;
  Ref<SceneObject> progressStar;  // as wide as the way that is done
  Ref<SceneObject> star1, star2, star3;
  Ref<SceneObject> loadingTextObj;
  float progressWidth = 1165;  // canvas units

  void UpdateScoreUI(int score) { scoreText->text = std::to_string(score); }
  void UpdateStarUI(int stars);  // the latest one pops up
  void UpdateProgressStar(float progress) { progressStar->box->size.x = progressWidth * progress; }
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
