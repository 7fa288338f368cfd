#pragma once

#include "engine/scene/Component.h"
#include "gameplay/ActiveBoosts.h"

// The panel that follows a lost song.
class GameOverController : public Component {
 public:
  bool isReplayPress = false;  // the player chose to try again

  virtual void ShowBoostItemAutoUse(BoostType) {}

  static void Describe(Type<GameOverController>&) {}
};
