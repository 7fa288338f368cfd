#pragma once

#include "challenges/ChallengeRoadMap.h"
#include "engine/ui/Text.h"

// The panel that describes a goal of a challenge, with the button that starts its song.
class ChallengeAchievementDetail : public Component {
 public:
  Ref<Text> txtTitle, txtContent;
  Ref<Text> txtDescription;  // one line for each condition of the goal
  Ref<Text> txtDifficulty;
  Ref<Image> face;
  // An icon on the play button. It is shown if the player has skipped this goal by watching an advertisement and hasn't
  // reached it since. The song then only starts after another advertisement.
  Ref<SceneObject> adsIcon;

  Event<BaseChallenge&, ChallengeAchievement&> onShow;

  void Show(BaseChallenge& shownChallenge, ChallengeAchievement& goal);
  void OnPlayButtonClicked();

  static void Describe(Type<ChallengeAchievementDetail>& type);

 private:
  void PlayChallengeAchievement();

  Ref<BaseChallenge> challenge;
  Ref<ChallengeAchievement> challengeAchievement;
};
