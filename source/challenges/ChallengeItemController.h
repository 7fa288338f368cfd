#pragma once

#include "challenges/ChallengeAchievementDetail.h"
#include "challenges/ChallengeAchievementItemController.h"

// Which branch of a fork leads to a challenge. Alone: there is no fork.
enum class ChallengeLinkSide { Alone, Left, Center, Right };

// A challenge on the map, drawn as a harbour, with its goals. It isn't updated when a goal is passed: the whole map is
// rebuilt.
class ChallengeItemController : public Component {
 public:
  // Two pictures where the route from a fork reaches this harbour: `left` is shown if the route comes from the left, `right`
  // if it comes from the right, and both if it comes from the middle.
  Ref<Image> left, right;
  Ref<SceneObject> bottom;      // the dotted lines to the next challenges
  Ref<SceneObject> flag;        // shown once a goal of this challenge has been passed
  Ref<SceneObject> lockObject;  // shown on a locked challenge, and hides its goals
  Ref<SceneObject> challengeAchievementContainer, challengeAchievementPrefab;

  Ref<BaseChallenge> challenge;

  void Show(BaseChallenge& shown, ChallengeLinkSide side, ChallengeAchievementDetail& detail);
  void Open(ChallengeAchievement& goal) { challengeAchievementDetail->Show(*challenge, goal); }

  static void Describe(Type<ChallengeItemController>& type);

 private:
  void ShowChallengeAchievements();

  Ref<ChallengeAchievementDetail> challengeAchievementDetail;
};
