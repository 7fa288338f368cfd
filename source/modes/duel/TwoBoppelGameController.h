#pragma once

#include <optional>

#include "gameplay/GameController.h"
#include "modes/duel/DuelMatch.h"

class TwoBoppelGameResult;

// A duel: two people face each other across one screen, and each sings one part of the song on lanes of their own. A
// DuelMatch replaces score, combo and health.
class TwoBoppelGameController : public GameController {
 public:
  Ref<TwoBoppelGameResult> twoBoppelGameResult;
  std::optional<DuelMatch> duelMatch;  // set once the stage is ready

  void PrepareMode() override;
  void HandleTouchSuccessNote(BoxBase& box) override;
  void HandleMissNote(BoxBase& box) override;
  void MissPressButton(int lane, const Board& board) override;
  void ShowResult() override;

  void OnReplayButtonClicked() { LoadScene(SCENE_GAME_TWO_BOPPEL); }

  static void Describe(Type<TwoBoppelGameController>& type);

 private:
  void BeginMatch();
  void PlaceSingers();
  void UpdateDuelHealthBar();

  float startSpeed = 0;  // the speed of the notes when the match began, in world units a second
};
