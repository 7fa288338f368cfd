#include "modes/duel/TwoBoppelGameResult.h"

#include "ads/AdUnlock.h"
#include "audio/AudioManager2.h"
#include "core/DisplayUtils.h"
#include "gameplay/SongExit.h"
#include "hud/GameUI.h"
#include "state/LevelController.h"

static void PlaySound(const char* name) { AudioManager2::Instance()->PlaySFX(name); }

void TwoBoppelGameResult::Show(const DuelMatch& gamePlay) {
  Log::Info("FIRST PLAYER RESULT: {}", gamePlay.FirstPlayer.ToString());
  Log::Info("SECOND PLAYER RESULT: {}", gamePlay.SecondPlayer.ToString());
  const bool isUnlocked = SongPrice::IsUnlocked(*LevelController::ins->GetCurrentSong());
  btnReplay->SetActive(isUnlocked);
  btnUnlockAndReplay->SetActive(!isUnlocked);
  Object().Show();
  if (gamePlay.Result != DuelResult::Draw) PlaySound("cheeringppl");
  Run(RevealResultRoutine(gamePlay));
}

// --- the cards -------------------------------------------------------------------------------------------------------

static void Fill(const DuelPlayerStats& player, double health, bool hasLost, Image& icon, Text& tag, Text& information) {
  DisplayUtils::ShowIcon(icon, player.Icon);
  icon.color = hasLost ? Color(0.5f, 0.5f, 0.5f) : Color::WHITE;
  tag.text = player.Tag;
  information.text =
      fmt::format("Health: {:.2f}\nAcc: {:.2f}%\nPerfect: {:.2f}%", health, player.Accuracy(), player.PerfectRate());
}

Routine TwoBoppelGameResult::RevealResultRoutine(DuelMatch gamePlay) {
  const double health = DuelMatch::RoundToHundredths(gamePlay.GetBalance());
  if (!LevelController::ins->isSelectPlayer1) cards->rotation.z = 180;
  ShowWinner(gamePlay);
  PlaySound("clickText");
  co_await Seconds(animTime);

  Fill(gamePlay.FirstPlayer, health, gamePlay.Result == DuelResult::SecondPlayerWin, *firstPlayerIcon, *txtFirstPlayerTag,
       *firstPlayerGameInformation);
  firstPlayerContainer->Show();
  PlaySound("clickText");
  co_await Seconds(animTime);

  Fill(gamePlay.SecondPlayer, 1 - health, gamePlay.Result == DuelResult::FirstPlayerWin, *secondPlayerIcon,
       *txtSecondPlayerTag, *secondPlayerGameInformation);
  secondPlayerContainer->Show();
  PlaySound("clickText");
  co_await Seconds(animTime);

  const bool isDraw = gamePlay.Result == DuelResult::Draw;
  const bool isWonBelow = (gamePlay.Result == DuelResult::FirstPlayerWin) == LevelController::ins->isSelectPlayer1;
  const float turn = isDraw || isWonBelow ? 0 : 180;
  for (const Ref<SceneObject>& thing : forTheWinner) {
    thing->SetActive(!isDraw);
    thing->rotation.z = turn;
  }
  buttonContainer->rotation.z = turn;
  forBoth->SetActive(isDraw);
  buttonContainer->Show();
  PlaySound("clickText");
}

void TwoBoppelGameResult::ShowWinner(const DuelMatch& gamePlay) {
  const DuelPlayerStats& winner =
      gamePlay.Result == DuelResult::FirstPlayerWin ? gamePlay.FirstPlayer : gamePlay.SecondPlayer;
  for (const Ref<Text>& line : gameResult) {
    line->text = gamePlay.Result == DuelResult::Draw ? "Draw" : "Win: " + winner.Name;
    line->Object().Show();
  }
}

// --- once more -------------------------------------------------------------------------------------------------------

void TwoBoppelGameResult::OnClickBtnReplay() {
  if (GameUI::ins->BeginToLeave()) SongExit::ins->PlayAgain();
}

void TwoBoppelGameResult::OnClickBtnUnlockAndReplay() {
  WatchAdForSong(*this, LevelController::ins->GetCurrentSong(), [this] { OnClickBtnReplay(); });
}

void TwoBoppelGameResult::Describe(Type<TwoBoppelGameResult>& type) {
  type.Field("cards", &TwoBoppelGameResult::cards)
      .Field("firstPlayerContainer", &TwoBoppelGameResult::firstPlayerContainer)
      .Field("secondPlayerContainer", &TwoBoppelGameResult::secondPlayerContainer)
      .Field("firstPlayerGameInformation", &TwoBoppelGameResult::firstPlayerGameInformation)
      .Field("secondPlayerGameInformation", &TwoBoppelGameResult::secondPlayerGameInformation)
      .Field("firstPlayerIcon", &TwoBoppelGameResult::firstPlayerIcon)
      .Field("secondPlayerIcon", &TwoBoppelGameResult::secondPlayerIcon)
      .Field("txtFirstPlayerTag", &TwoBoppelGameResult::txtFirstPlayerTag)
      .Field("txtSecondPlayerTag", &TwoBoppelGameResult::txtSecondPlayerTag)
      .Field("gameResult", &TwoBoppelGameResult::gameResult)
      .Field("forTheWinner", &TwoBoppelGameResult::forTheWinner)
      .Field("forBoth", &TwoBoppelGameResult::forBoth)
      .Field("buttonContainer", &TwoBoppelGameResult::buttonContainer)
      .Field("btnReplay", &TwoBoppelGameResult::btnReplay)
      .Field("btnUnlockAndReplay", &TwoBoppelGameResult::btnUnlockAndReplay)
      .Field("animTime", &TwoBoppelGameResult::animTime)
      .Action("OnClickBtnReplay", &TwoBoppelGameResult::OnClickBtnReplay)
      .Action("OnClickBtnUnlockAndReplay", &TwoBoppelGameResult::OnClickBtnUnlockAndReplay);
}
REGISTER_TYPE(TwoBoppelGameResult);
