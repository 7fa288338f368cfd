#pragma once

#include <vector>

#include "engine/ui/Text.h"
#include "modes/duel/DuelMatch.h"

// The result of a duel. The players face each other across the screen, so each gets a card that is turned towards them. The
// cards appear one after the other, and the buttons last.
class TwoBoppelGameResult : public Component {
 public:
  Ref<SceneObject> cards;  // turned by 180 degrees if the first player sits at the top
  Ref<SceneObject> firstPlayerContainer, secondPlayerContainer;
  Ref<Text> firstPlayerGameInformation, secondPlayerGameInformation;
  Ref<Image> firstPlayerIcon, secondPlayerIcon;
  Ref<Text> txtFirstPlayerTag, txtSecondPlayerTag;
  std::vector<Ref<Text>> gameResult;           // two texts that name the winner, one on each player's card
  std::vector<Ref<SceneObject>> forTheWinner;  // decorations, turned towards the winner; hidden in a draw
  Ref<SceneObject> forBoth;                    // shown in a draw, instead of forTheWinner
  Ref<SceneObject> buttonContainer;
  Ref<SceneObject> btnReplay, btnUnlockAndReplay;  // the second button is for locked songs, and shows an ad first
  float animTime = 0.5f;                           // seconds until the next card or the buttons appear

  void Show(const DuelMatch& gamePlay);
  void OnClickBtnReplay();
  void OnClickBtnUnlockAndReplay();

  static void Describe(Type<TwoBoppelGameResult>& type);

 private:
  Routine RevealResultRoutine(DuelMatch gamePlay);
  void ShowWinner(const DuelMatch& gamePlay);
};
