#include "challenges/ChallengeController.h"

#include "ads/AdUnlock.h"
#include "core/AnalyticsEvents.h"
#include "core/CommonExtensions.h"
#include "state/LevelController.h"
#include "ui/SceneLoading.h"

void ChallengeController::OnStart() {
  SceneLoading::Instance()->EndLoading();
  if (!challengeRoadMap) return Hide();  // the map couldn't be read, and the log says why
  LevelController::ins->SetGameMode(GameMode::Challenge);
  Show();
}

void ChallengeController::Hide() { LoadScene(SCENE_MODE_SELECT); }

void ChallengeController::Show() {
  Object().Show();
  challengeAchievementDetail->Object().Hide();
  BuildRoadMap();
  seaChart->PlaceBoat(*rootContainer);
}

void ChallengeController::SkipGoalByAd(Component& screen, BaseChallenge& challenge, ChallengeAchievement& goal) {
  const auto unlock = [&challenge, &goal] {
    goal.MarkGotOverByAds(challenge.id);
    AnalyticsEvents::Instance().ChallengeEvents.OnWatchAdsToGetOver(challenge.id, goal.id);
  };
  UnlockByAd(screen, {.unlock = unlock}, [this] { Show(); });
}

void ChallengeController::BuildRoadMap() {
  CommonExtensions::DestroyAllChildren(*rootContainer);
  BaseChallenge& start = challengeRoadMap->StartChallenge();
  start.CanPlay = true;
  BuildChallengeNodes(*rootContainer, {start});
}

void ChallengeController::BuildChallengeNodes(SceneObject& parent, const Challenges& challenges) {
  if (challenges.empty()) return;
  Log::Info("{}", challenges.front()->id);
  for (const auto& challenge : challenges)
    for (const auto& next : challenge->nextChallenges) next->CanPlay = challenge->IsGotOver();
  if (challenges.size() == 1) {
    BaseChallenge& only = *challenges.front();
    return BuildChallengeNodes(CreateChallengeNode(parent, only, ChallengeLinkSide::Alone), only.nextChallenges);
  }
  SceneObject& fork = Instantiate(*forkChallengePrefab, &parent);
  seaChart->PlaceFork(fork);
  for (const auto& branch : challenges) {
    const auto side = branch == challenges.front()  ? ChallengeLinkSide::Left
                      : branch == challenges.back() ? ChallengeLinkSide::Right
                                                    : ChallengeLinkSide::Center;
    BuildChallengeNodes(CreateChallengeNode(fork, *branch, side), branch->nextChallenges);
  }
}

SceneObject& ChallengeController::CreateChallengeNode(SceneObject& parent, BaseChallenge& challenge,
                                                      ChallengeLinkSide side) {
  auto& item = Instantiate(*singleChallengePrefab, &parent).Need<ChallengeItemController>();
  item.Show(challenge, side, *challengeAchievementDetail);
  seaChart->PlaceHarbour(item);
  return item.Object();
}

void ChallengeController::OnSongFromList(const SongPtr&) {
  const std::string& challenge = BaseChallenge::PlayingChallenge->id;
  const ChallengeAchievement& goal = *BaseChallenge::PlayingChallengeAchievement;
  isPaidFor = goal.IsGotOverByAds(challenge);
  AnalyticsEvents::Instance().ChallengeEvents.OnStartedChallenge(challenge, goal.id);
}

void ChallengeController::Describe(Type<ChallengeController>& type) {
  type.Base<SceneController>()
      .Field("challengeRoadMap", &ChallengeController::challengeRoadMap)
      .Field("rootContainer", &ChallengeController::rootContainer)
      .Field("singleChallengePrefab", &ChallengeController::singleChallengePrefab)
      .Field("forkChallengePrefab", &ChallengeController::forkChallengePrefab)
      .Field("challengeAchievementDetail", &ChallengeController::challengeAchievementDetail)
      .Field("seaChart", &ChallengeController::seaChart)
      .Action("Show", &ChallengeController::Show)
      .Action("Hide", &ChallengeController::Hide);
}
REGISTER_TYPE(ChallengeController);
