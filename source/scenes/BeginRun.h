#pragma once

#include "engine/Engine.h"
#include "state/SceneNames.h"

void BeginRun(Engine& game);  // makes what there is once for the whole run, before the first scene
