#include "state/GameActivity.h"

#include "engine/Engine.h"

GameActivity::GameActivity() : id(engine->random.Uuid()) {}
