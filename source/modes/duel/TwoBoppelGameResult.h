#pragma once

#include <vector>

#include "engine/ui/Text.h"
#include "modes/duel/DuelMatch.h"

// Who has won the duel, told to both: each reads a card of their own, the right way up. The cards are revealed one after the
// other, and last of all the ways on.
class TwoBoppelGameResult : public Component {
 public:
  Ref<SceneObject> cards;  // drawn for a first player who sits below
  Ref<SceneObject> firstPlayerContainer, secondPlayerContainer;
  Ref<Text> firstPlayerGameInformation, secondPlayerGameInformation;
  Ref<Image> firstPlayerIcon, secondPlayerIcon;
  Ref<Text> txtFirstPlayerTag, txtSecondPlayerTag;
  std::vector<Ref<Text>> gameResult;           // the same line for each of them
  std::vector<Ref<SceneObject>> forTheWinner;  // drawn for one below; nobody sees it in a draw
  Ref<SceneObject> forBoth;                    // in its place in a draw
  Ref<SceneObject> buttonContainer;
  Ref<SceneObject> btnReplay, btnUnlockAndReplay;  // the second for an advertisement, while the song is locked for duels
  float animTime = 0.5f;                           // seconds from one thing to the next

  void Show(const DuelMatch& gamePlay);
  void OnClickBtnReplay();
  void OnClickBtnUnlockAndReplay();

  static void Describe(Type<TwoBoppelGameResult>& type);

 private:
  Routine RevealResultRoutine(DuelMatch gamePlay);
  void ShowWinner(const DuelMatch& gamePlay);
};
