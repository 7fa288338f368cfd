#pragma once

#include "hud/GameUI.h"

// Where a character is tried out, nobody counts misses.
class CharacterTestGameUI : public GameUI {
 public:
  void UpdateScoreInfo() override;
};
