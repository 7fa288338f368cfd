#include "engine/Engine.h"
#include "engine/EngineSettings.h"
#include "engine/run/Loop.h"
#include "engine/scene/Scenes.h"
#include "scenes/BeginRun.h"

int main() {
  EngineSettings settings;
  settings.hasWindow = settings.hasSpeakers = true;
  RunInWindow(settings, [](Engine& game) {
    BeginRun(game);
    game.scenes.Load(SceneNames::SCENE_HOME);
  });
}
