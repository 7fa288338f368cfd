#pragma once

#include "challenges/ChallengeRoadMap.h"
#include "engine/ui/Text.h"

// A goal on the sea chart: the face of who sings there, faded until the goal has been passed.
class ChallengeAchievementItemController : public Component {
 public:
  Ref<Image> icon;
  Ref<Text> txtTitle;
  Ref<SceneObject> collectedIcon, byPassIcon;  // passed by singing, or by an advertisement
  Ref<SceneObject> chosen;                     // this is the one that the screen tells about

  Event<ChallengeAchievement&> OnPlayingChallengeEvent;

  void Show(ChallengeAchievement& goal, const std::string& challengeId);
  void ShowChosen(const ChallengeAchievement* goal) { chosen->SetActive(goal && goal == challengeAchievement.get()); }
  void OnClick() { OnPlayingChallengeEvent.Raise(*challengeAchievement); }

  static void Describe(Type<ChallengeAchievementItemController>& type);

 private:
  Ref<ChallengeAchievement> challengeAchievement;
};
