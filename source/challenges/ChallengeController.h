#pragma once

#include "challenges/ChallengeItemController.h"
#include "challenges/SeaChart.h"
#include "travel/SceneController.h"

// The screen with the map of challenges, which looks like a sea chart with a harbour for each challenge. The objects form a
// tree: each harbour is a child of the previous one, or of a fork where the way splits. The tree is rebuilt each time the
// map is shown, to include newly passed goals.
class ChallengeController : public SceneController {
 public:
  Ref<ChallengeRoadMap> challengeRoadMap;
  Ref<SceneObject> rootContainer;
  Ref<SceneObject> singleChallengePrefab, forkChallengePrefab;
  Ref<ChallengeAchievementDetail> challengeAchievementDetail;
  Ref<SeaChart> seaChart;  // draws the map, and moves the boat on it

  void Show();
  void Hide();
  // Lets the player skip the goal by watching an advertisement, and then shows the map again.
  void SkipGoalByAd(Component& screen, BaseChallenge& challenge, ChallengeAchievement& goal);

  void OnStart() override;
  static void Describe(Type<ChallengeController>& type);

 protected:
  void OnSongFromList(const SongPtr& song) override;
  bool IsTimeForAd() const override { return !isPaidFor && SceneController::IsTimeForAd(); }

 private:
  using Challenges = std::vector<Ref<BaseChallenge>>;
  void BuildRoadMap();
  void BuildChallengeNodes(SceneObject& parent, const Challenges& challenges);
  SceneObject& CreateChallengeNode(SceneObject& parent, BaseChallenge& challenge, ChallengeLinkSide side);

  bool isPaidFor = false;  // the player has already watched an advertisement to start this song
};
