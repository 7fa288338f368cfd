#pragma once

#include <optional>

#include "gameplay/GameController.h"
#include "modes/duel/DuelMatch.h"

class TwoBoppelGameResult;

// Two people face each other across one screen, and each sings one side of the song on a board of their own. There is no
// score, no combo and no health, but a match.
class TwoBoppelGameController : public GameController {
 public:
  Ref<TwoBoppelGameResult> twoBoppelGameResult;
  std::optional<DuelMatch> duelMatch;  // as soon as the stage stands

  void PrepareMode() override;
  void HandleTouchSuccessNote(BoxBase& box) override;
  void HandleMissNote(BoxBase& box) override;
  void MissPressButton(int lane, const Board& board) override;
  void ShowResult() override;

  void OnReplayButtonClicked() { LoadScene(SCENE_GAME_TWO_BOPPEL); }

  static void Describe(Type<TwoBoppelGameController>& type);

 private:
  void BeginMatch();
  void TakeSeats();
  void UpdateDuelHealthBar();
};
