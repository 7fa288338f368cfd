#include "hud/CharacterTestGameUI.h"

REGISTER_TYPE(CharacterTestGameUI);
