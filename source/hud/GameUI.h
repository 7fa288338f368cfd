#pragma once

#include <vector>

#include "engine/motion/Animator.h"
#include "engine/ui/Text.h"

// What lies over a running song: score, bars, the count-down, and the panels that follow the song. It decides nothing; the
// game controller drives it.
class GameUI : public Component {
 public:
  Ref<Text> textInfo;
  std::vector<Ref<SceneObject>> listStartGame;  // shown while the song runs

  virtual void UpdateScoreInfo();
  void StartGameCount() {}
  void StartAnimation() {}  // an opening, ending or lost scene begins, and the rest makes room for it
  void EndAnimation();      // ... and comes back
  void ShowReplayScreen() {}
  void ShowGameOverScreen(Animator* /*customGameOver*/) {}
  void ShowResultScreen() {}
  void ShowWeekClearScreen() {}

  static void Describe(Type<GameUI>& type);
};
