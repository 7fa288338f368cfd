#include "challenges/ChallengeGameLiveUpdate.h"

#include "challenges/ChallengeRoadMap.h"

HANDLES_ACTIVITIES(ChallengeGameLiveUpdate, ChallengeLiveUpdateActivity);

void ChallengeGameLiveUpdate::OnStart() {
  ActivityHandler::OnStart();
  ShowProgress(PlayResult());
}

void ChallengeGameLiveUpdate::Handle(IGameActivity& activity) {
  if (const auto* update = dynamic_cast<const ChallengeLiveUpdateActivity*>(&activity))
    ShowProgress(*update->GetPlayResult());
}

void ChallengeGameLiveUpdate::ShowProgress(const PlayResult& play) {
  const Ref<ChallengeAchievement> goal = BaseChallenge::PlayingChallengeAchievement;
  txtChallengeGameInformation->text = goal ? goal->LiveUpdate(play) : "";
}

void ChallengeGameLiveUpdate::Describe(Type<ChallengeGameLiveUpdate>& type) {
  type.Field("txtChallengeGameInformation", &ChallengeGameLiveUpdate::txtChallengeGameInformation);
}
REGISTER_TYPE(ChallengeGameLiveUpdate);
