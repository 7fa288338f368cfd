#pragma once

#include <vector>

#include "engine/motion/Animator.h"
#include "engine/ui/Text.h"
#include "state/ActiveBoosts.h"

class Song;

// The panel that follows a lost song: try again, or first open the song by watching an advertisement. Before the next try
// begins, the game controller may let it offer one boost.
class GameOverController : public Component {
 public:
  static constexpr float CLOSING_TIME = 1;  // seconds

  std::vector<Ref<SceneObject>> listGameOverObject;  // hidden where the stage has a way of its own to show that it is over
  Ref<Animator> animator;                            // closes the panel at "Confirm"
  bool isReplayPress = false;                        // the player tries again; the next scene brings a new panel
  Ref<SceneObject> btnReplay, btnUnlockAndReplay;
  Ref<Text> txtNumAdsRemain;
  Ref<Text> txtStart;  // says from which song, where that is another one

  void ShowBoostItemAutoUse(BoostType type);
  void CloseBoostOffer();  // taken or not: the next try begins
  void OnBtnReplayClick();
  void OnClickBtnUnlockAndReplay();
  void PlayClosing();

  void OnEnable() override;
  void OnStart() override;
  static void Describe(Type<GameOverController>& type);

 private:
  void Replay();
};
