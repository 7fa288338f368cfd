#pragma once

#include "engine/Engine.h"
#include "state/SceneNames.h"

void OnLaunch(Engine& game);  // creates the objects that exist until the game is closed; called before the first scene
