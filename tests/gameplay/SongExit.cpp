#include "gameplay/SongExit.h"

#include "ControllerFixture.h"
#include "hud/GameOverController.h"
#include "hud/GameUI.h"
#include "state/ActiveBoosts.h"

namespace {

class SongExitTest : public ControllerFixture {
 protected:
  static std::string KeptState() {
    return fmt::format("{}{}{}", ActiveBoosts::isHealthActive ? "boost " : "", Session().numRevival > 0 ? "revivals " : "",
                       Session().trialMap ? "stage " : "");
  }

  void TryAgain() {
    GameUI::ins->OnBtnReplayClick();
    Wait(2);
    GameUI::ins->gGameOver->Need<GameOverController>().CloseBoostOffer();
  }

  void WaitForNextScene() {
    for (const Ref<GameController> song = GameController::THIS; song;) Frames(1);
    Frames(3);
  }
};

TEST_F(SongExitTest, BoostsAndRevivalsAreResetForNextSong) {
  const struct {
    const char* way;
    std::function<void()> leave;
    const char* left = "";
  } CASES[] = {
      {"won, next song", [&] { Game().EndSong(), Frames(2), SongExit::ins->OnBtnNextClick(); }},
      {"won, played again", [&] { Game().EndSong(), Frames(2), SongExit::ins->PlayAgain(); }, "stage "},
      {"lost, tried again", [&] { Game().gameOver(), TryAgain(); }, "stage "},
      {"lost, went home", [&] { Game().gameOver(), GameUI::ins->OnBtnHomeClick(); }},
      {"left during a pause", [] { GameUI::ins->OnPauseScreenExitButtonClick(); }},
      {"failed to load", [&] { Game().OnLoadMusicError(), SongExit::ins->GoToHome(); }, "boost "},
  };
  for (const auto& [way, leave, left] : CASES) {
    SCOPED_TRACE(way);
    ActiveBoosts::isHealthActive = true;
    Begin("9 0");
    Session().numRevival = 2;
    Session().trialMap = game->resources.Load<SceneObject>("maps/" + SONG);
    EXPECT_EQ(KeptState(), "boost revivals stage ");
    leave();
    WaitForNextScene();
    if (!GameController::THIS) Begin("9 0");
    EXPECT_EQ(KeptState(), left);
  }
}

}  // namespace
