#include "challenges/ChallengeGameController.h"

#include "challenges/ChallengeBrokenGameResult.h"
#include "challenges/ChallengeGameResult.h"
#include "engine/Engine.h"
#include "gameplay/SongExit.h"
#include "gameplay/Tally.h"
#include "hud/GameUI.h"
#include "stage/StageShows.h"
#include "state/ActiveBoosts.h"

HANDLES_ACTIVITIES(ChallengeGameController, ChallengeBrokenActivity, FinishedGameActivity);

ChallengeGameController::ChallengeGameController() : id(engine->random.Uuid()) {}

void ChallengeGameController::OnStart() {
  GameController::OnStart();
  tally->onTally.Add(this, &ChallengeGameController::PushLiveUpdateActivity);
  GameActivityCenter::Instance()->Register(*this);
}

void ChallengeGameController::OnDestroy() {
  if (const auto center = GameActivityCenter::Instance()) center->Unregister(*this);
  GameController::OnDestroy();
}

void ChallengeGameController::PushLiveUpdateActivity() {
  UpdatePlayResult();
  GameActivityCenter::Instance()->PushActivity(std::make_shared<ChallengeLiveUpdateActivity>(currentPlayResult));
}

// Shows a panel as soon as the goal can no longer be reached, or the result at the end of the song. While the song is
// paused, a missed goal is ignored, because it is reported again after the next note. After a missed goal, no revival is
// offered, because a revival couldn't undo the miss.
void ChallengeGameController::Handle(IGameActivity& activity) {
  const Ref<BaseChallenge> challenge = BaseChallenge::PlayingChallenge;
  if (!challenge) return Log::Warning("this song doesn't belong to a challenge");
  ChallengeAchievement& goal = *BaseChallenge::PlayingChallengeAchievement;
  const auto* broken = dynamic_cast<const ChallengeBrokenActivity*>(&activity);
  const auto* finished = dynamic_cast<const FinishedGameActivity*>(&activity);
  if (broken && broken->GetPlayResult() == currentPlayResult && (isPlaying() || gameState == GameState::GAME_OVER)) {
    Log::Info("Broke Challenge!!!");
    stageShows->Cancel();
    gameUI->gButtonSkip->Hide();
    gameUI->HideRevivalOffers();
    ActiveBoosts::Reset();
    PauseGame();
    challengeBrokenGameResult->Show(*challenge, goal, GetPlayResult());
  } else if (finished && finished->GetPlayResult() == currentPlayResult) {
    challengeGameResult->Show(*challenge, goal, *finished);
  }
}

void ChallengeGameController::GoToModeSelect() {
  if (!gameUI->BeginToLeave()) return;
  songExit->GoTo(SCENE_MODE_SELECT);
  ActiveBoosts::Reset();
}

void ChallengeGameController::Describe(Type<ChallengeGameController>& type) {
  type.Base<GameController>()
      .Field("challengeBrokenGameResult", &ChallengeGameController::challengeBrokenGameResult)
      .Field("challengeGameResult", &ChallengeGameController::challengeGameResult)
      .Action("GoToModeSelect", &ChallengeGameController::GoToModeSelect);
}
REGISTER_TYPE(ChallengeGameController);
