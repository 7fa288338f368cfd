#include "engine/Engine.h"
#include "engine/EngineSettings.h"

int main() {
  EngineSettings settings;
  settings.hasWindow = settings.hasSpeakers = true;
  Engine game(settings);
}
