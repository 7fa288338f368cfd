#include "audio/SettingController.h"

#include "engine/outside/Outside.h"

void SettingController::ApplySetting() { engine->outside.haptics->isOn = isVibration; }
