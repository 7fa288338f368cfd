#pragma once

#include "challenges/ChallengeAchievementDetail.h"
#include "challenges/ChallengeAchievementItemController.h"

// Where a harbour lies among those to which a way parts.
enum class ChallengeLinkSide { Alone, Left, Center, Right };

// A harbour on the sea chart, with what is asked for there. It shows what has been passed by the time it is made.
class ChallengeItemController : public Component {
 public:
  Ref<Image> left, right;       // where the ways from a fork arrive, seen from here
  Ref<SceneObject> bottom;      // the way on
  Ref<SceneObject> flag;        // somebody has landed
  Ref<SceneObject> lockObject;  // keeps fingers from the goals as well
  Ref<SceneObject> challengeAchievementContainer, challengeAchievementPrefab;

  Ref<BaseChallenge> challenge;

  void Show(BaseChallenge& shown, ChallengeLinkSide side, ChallengeAchievementDetail& detail);
  void Open(ChallengeAchievement& goal) { challengeAchievementDetail->Show(*challenge, goal); }

  static void Describe(Type<ChallengeItemController>& type);

 private:
  void ShowChallengeAchievements();

  Ref<ChallengeAchievementDetail> challengeAchievementDetail;
};
