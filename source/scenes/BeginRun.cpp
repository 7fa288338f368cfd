#include "scenes/BeginRun.h"

#include "engine/files/Resources.h"
#include "engine/scene/SceneObject.h"

void BeginRun(Engine& game) { Instantiate(*game.resources.Load<SceneObject>("templates/session")); }
