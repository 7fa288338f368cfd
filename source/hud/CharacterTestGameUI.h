#pragma once

#include "hud/GameUI.h"

// The HUD of the screen where players try out a character. Its score line doesn't show misses.
class CharacterTestGameUI : public GameUI {
 public:
  CharacterTestGameUI() { infoLine = "{song} | Speed:x{speed}\n Score:{score} | Accuracy:{accuracy}%"; }
};
