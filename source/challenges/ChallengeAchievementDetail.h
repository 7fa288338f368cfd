#pragma once

#include "challenges/ChallengeRoadMap.h"
#include "engine/ui/Text.h"

// What a goal of a harbour asks for, and the way to try it.
class ChallengeAchievementDetail : public Component {
 public:
  Ref<Text> txtTitle, txtContent;  // as its author tells it,
  Ref<Text> txtDescription;        // and as the conditions say
  Ref<Text> txtDifficulty;
  Ref<Image> face;
  Ref<SceneObject> adsIcon;  // passed by an advertisement: until it is sung, each try costs another one

  Event<BaseChallenge&, ChallengeAchievement&> onShow;

  void Show(BaseChallenge& shownChallenge, ChallengeAchievement& goal);
  void OnPlayButtonClicked();

  static void Describe(Type<ChallengeAchievementDetail>& type);

 private:
  void PlayChallengeAchievement();

  Ref<BaseChallenge> challenge;
  Ref<ChallengeAchievement> challengeAchievement;
};
