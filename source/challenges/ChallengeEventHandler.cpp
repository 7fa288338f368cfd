#include "challenges/ChallengeEventHandler.h"

#include "challenges/ChallengeRoadMap.h"
#include "core/AnalyticsEvents.h"
#include "gameplay/GameController.h"

HANDLES_ACTIVITIES(ChallengeEventHandler, ChallengeLiveUpdateActivity, FinishedGameActivity);

static const ChallengeEventReporter& Reports() { return AnalyticsEvents::Instance().ChallengeEvents; }

// Returns false for results of earlier songs. They can still arrive, because results wait in a queue, even across scenes.
static bool IsOfThisSong(const PlayResult& play) {
  return GameController::THIS && &GameController::THIS->GetPlayResult() == &play;
}

void ChallengeEventHandler::Handle(IGameActivity& activity) {
  if (!BaseChallenge::PlayingChallenge) return;
  if (const auto* update = dynamic_cast<const ChallengeLiveUpdateActivity*>(&activity))
    Watch(*update);
  else if (const auto* song = dynamic_cast<const FinishedGameActivity*>(&activity))
    Judge(*song);
}

void ChallengeEventHandler::Watch(const ChallengeLiveUpdateActivity& update) {
  const Ref<BaseChallenge> challenge = BaseChallenge::PlayingChallenge;
  Log::Info("Handle OnPlayingChallengeSongActivity: {}", update.GetPlayResult()->ToString());
  if (!IsOfThisSong(*update.GetPlayResult()) || !challenge->IsBroke(*update.GetPlayResult())) return;
  GameActivityCenter::Instance()->PushActivity(std::make_shared<ChallengeBrokenActivity>(challenge, update.GetPlayResult()));
  Reports().OnBrokeChallengeWhilePlaying(challenge->id, BaseChallenge::PlayingChallengeAchievement->id);
}

void ChallengeEventHandler::Judge(const FinishedGameActivity& song) {
  BaseChallenge& challenge = *BaseChallenge::PlayingChallenge;
  if (IsOfThisSong(*song.GetPlayResult()) && !challenge.Match(song))
    Reports().OnBrokeChallengeAtEndGame(challenge.id, BaseChallenge::PlayingChallengeAchievement->id);
}

REGISTER_TYPE(ChallengeEventHandler);
