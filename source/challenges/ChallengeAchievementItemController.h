#pragma once

#include "challenges/ChallengeRoadMap.h"
#include "engine/ui/Text.h"

// The icon of a goal on the map of challenges: its singer's face, which is pale until the goal has been passed.
class ChallengeAchievementItemController : public Component {
 public:
  Ref<Image> icon;
  Ref<Text> txtTitle;
  Ref<SceneObject> collectedIcon, byPassIcon;  // mark a goal that was passed by singing, or by an advertisement
  Ref<SceneObject> chosen;                     // marks the goal that ChallengeAchievementDetail describes

  Event<ChallengeAchievement&> OnPlayingChallengeEvent;

  void Show(ChallengeAchievement& goal, const std::string& challengeId);
  void ShowChosen(const ChallengeAchievement* goal) { chosen->SetActive(goal && goal == challengeAchievement.get()); }
  void OnClick() { OnPlayingChallengeEvent.Raise(*challengeAchievement); }

  static void Describe(Type<ChallengeAchievementItemController>& type);

 private:
  Ref<ChallengeAchievement> challengeAchievement;
};
