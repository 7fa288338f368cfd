#include "engine/Engine.h"
#include "engine/EngineSettings.h"
#include "engine/run/Loop.h"
#include "engine/scene/Scenes.h"

int main() {
  EngineSettings settings;
  settings.hasWindow = settings.hasSpeakers = true;
  RunInWindow(settings, [](Engine& game) { game.scenes.Load("Home"); });
}
