#pragma once

#include "hud/GameUI.h"

// Where a character is tried out, nobody counts misses.
class CharacterTestGameUI : public GameUI {
 public:
  CharacterTestGameUI() { infoLine = "{song} | Speed:x{speed}\n Score:{score} | Accuracy:{accuracy}%"; }
};
