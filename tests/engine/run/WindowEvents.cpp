#include "engine/run/WindowEvents.h"

#include <SDL.h>

#include "TestGame.h"

namespace {

struct Listener : Component {
  std::string told;
  void OnPause(bool isPaused) override { told += isPaused ? "leave " : "return "; }
  static void Describe(Type<Listener>&) {}
};

// A window is also restored from its full size, and nobody has been away then.
TEST_F(TestGame, OnlyWhoeverLeftReturns) {
  SDL_InitSubSystem(SDL_INIT_EVENTS);
  const Listener& listener = game->world.Adopt(std::make_unique<SceneObject>()).Add<Listener>();
  for (const int happened : {SDL_WINDOWEVENT_RESTORED, SDL_WINDOWEVENT_MINIMIZED, SDL_WINDOWEVENT_RESTORED}) {
    SDL_Event event{.window = {.type = SDL_WINDOWEVENT, .event = static_cast<Uint8>(happened)}};
    SDL_PushEvent(&event);
    WindowEvents::Handle();
  }
  EXPECT_EQ(listener.told, "leave return ");
  SDL_QuitSubSystem(SDL_INIT_EVENTS);
}

}  // namespace
