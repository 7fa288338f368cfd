#pragma once

#include "challenges/ChallengeItemController.h"
#include "challenges/SeaChart.h"
#include "travel/SceneController.h"

// The sea chart: a harbour for each challenge, from the first one along all ways on. Each hangs below the one from which the
// way leads there, with a fork between them where it parts. Each time it is shown, all of it is made anew from what has been
// passed by then.
class ChallengeController : public SceneController {
 public:
  Ref<ChallengeRoadMap> challengeRoadMap;
  Ref<SceneObject> rootContainer;
  Ref<SceneObject> singleChallengePrefab, forkChallengePrefab;
  Ref<ChallengeAchievementDetail> challengeAchievementDetail;
  Ref<SeaChart> seaChart;  // where harbours and forks lie, and what moves between them

  void Show();
  void Hide();
  // An advertisement opens the way on, as if the goal had been passed, and the chart shows it.
  void GetOverByAd(Component& screen, BaseChallenge& challenge, ChallengeAchievement& goal);

  void OnStart() override;
  static void Describe(Type<ChallengeController>& type);

 protected:
  void OnRowSong(const SongPtr& song) override;
  bool IsTimeForAd() const override { return !isPaidFor && SceneController::IsTimeForAd(); }

 private:
  using Challenges = std::vector<Ref<BaseChallenge>>;
  void BuildRoadMap();
  void BuildChallengeNodes(SceneObject& parent, const Challenges& challenges);
  SceneObject& CreateChallengeNode(SceneObject& parent, BaseChallenge& challenge, ChallengeLinkSide side);

  bool isPaidFor = false;  // the player has just watched an advertisement for the song that begins
};
