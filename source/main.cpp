#include "engine/Engine.h"
#include "engine/EngineSettings.h"
#include "engine/run/Loop.h"
#include "engine/scene/Scenes.h"
#include "scenes/BeginRun.h"

// With the name of a scene it begins there.
int main(int count, char** arguments) {
  EngineSettings settings;
  settings.hasWindow = settings.hasSpeakers = true;
  RunInWindow(settings, [&](Engine& game) {
    BeginRun(game);
    game.scenes.Load(count > 1 ? arguments[1] : SceneNames::SCENE_HOME);
  });
}
