#include "modes/ballhop/SavingHandler.h"

#include "engine/files/Preferences.h"

REGISTER_TYPE(SavingHandler);

static constexpr const char* KEY = "bestScore";

void SavingHandler::LoadData() { bestScore = engine->preferences.GetInt(KEY); }
void SavingHandler::SaveData() { engine->preferences.SetInt(KEY, bestScore); }
