#include "challenges/ChallengeGameResult.h"

#include "gameplay/Tally.h"
#include "hud/CurtainCall.h"
#include "hud/GameUI.h"
#include "state/LevelController.h"

void ChallengeGameResult::Show(BaseChallenge& playedChallenge, ChallengeAchievement& goal,
                               const FinishedGameActivity& song) {
  challenge = playedChallenge;
  achievement = goal;
  isReached = goal.Match(song);
  txtHeading->text = goal.Title();
  txtGameResult->text = isReached ? Colored(ConditionColors::PassColor, "WIN") : Colored(ConditionColors::FailColor, "LOSE");
  txtResult->text = goal.EndUpdate(*song.GetPlayResult());
  forReached->SetActive(isReached);
  forMissed->SetActive(!isReached);
  btnHome->Show();
  btnNext->SetActive(isReached);
  btnReplay->SetActive(!isReached);
  btnUnlockAndNext->SetActive(!goal.IsGotOver(challenge->id));
  GameUI::ins->ShowResultScreen();
}

// Starts the applause. If the goal was missed, the audience reacts as if the accuracy were 0.
Routine ChallengeGameResult::UpdateInfo() {
  curtainCall->Begin(isReached ? Tally::ins->GetAccuracy() : 0, *LevelController::ins->GetCurrentSong());
  co_return;
}

void ChallengeGameResult::OnClickBtnUnlockAndNext() {
  Log::Info("GET OVER GAME RESULT!!!");
  challengeController->SkipGoalByAd(*this, *challenge, *achievement);
}

void ChallengeGameResult::OnClickBtnNext() { challengeController->Show(); }

void ChallengeGameResult::Describe(Type<ChallengeGameResult>& type) {
  type.Base<ZarboGameResult>()
      .Field("txtGameResult", &ChallengeGameResult::txtGameResult)
      .Field("forReached", &ChallengeGameResult::forReached)
      .Field("forMissed", &ChallengeGameResult::forMissed)
      .Field("challengeController", &ChallengeGameResult::challengeController);
}
REGISTER_TYPE(ChallengeGameResult);
