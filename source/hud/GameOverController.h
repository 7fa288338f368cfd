#pragma once

#include <vector>

#include "engine/motion/Animator.h"
#include "engine/ui/Text.h"
#include "state/ActiveBoosts.h"

class Song;

// The panel of a lost song, with a button to try again. If the song is locked, the player must watch an advertisement for
// each try. Before the next try, SongExit may offer a boost on this panel.
class GameOverController : public Component {
 public:
  static constexpr float CLOSING_TIME = 1;  // seconds

  std::vector<Ref<SceneObject>> listGameOverObject;  // hidden if the stage has its own game-over animation
  Ref<Animator> animator;                            // its trigger "Confirm" closes the panel
  bool isReplayPress = false;  // the player has chosen to try again; never reset, since the next scene has a new panel
  Ref<SceneObject> btnReplay, btnUnlockAndReplay;
  Ref<Text> txtNumAdsRemain;
  Ref<Text> txtStart;  // "from" and the song's name if the next try starts with another song; otherwise empty

  void ShowBoostItemAutoUse(BoostType type);
  void CloseBoostOffer();  // starts the next try, whether the boost was taken or refused
  void OnBtnReplayClick();
  void OnClickBtnUnlockAndReplay();
  void PlayClosing();

  void OnEnable() override;
  void OnStart() override;
  static void Describe(Type<GameOverController>& type);

 private:
  void Replay();
};
