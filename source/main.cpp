#include <SDL_messagebox.h>

#include "engine/Engine.h"
#include "engine/EngineSettings.h"
#include "engine/base/Log.h"
#include "engine/run/Loop.h"
#include "engine/scene/Scenes.h"
#include "scenes/OnLaunch.h"
#include "tuning/GameConstants.h"

// Optional argument: the name of the scene to begin with.
int main(int count, char** arguments) try {
  EngineSettings settings;
  settings.hasWindow = settings.hasSpeakers = true;
  settings.isDevelopment = IS_DEVELOPMENT;
  settings.version = GameConstants::GAME_VERSION;
  RunInWindow(settings, [&](Engine& game) {
    OnLaunch(game);
    game.scenes.Load(count > 1 ? arguments[1] : SceneNames::SCENE_HOME);
  });
} catch (const std::exception& error) {
  Log::Error("{}", error.what());
  SDL_ShowSimpleMessageBox(SDL_MESSAGEBOX_ERROR, "Zarbo", error.what(), nullptr);
  return 1;
}
