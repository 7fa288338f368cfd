#include "engine/run/WindowEvents.h"

#include <SDL.h>

#include "TestGame.h"
#include "engine/touch/Input.h"

namespace {

using WindowEventsTest = TestGame;

struct Listener : Component {
  std::string calls;
  void OnPause(bool isPaused) override { calls += isPaused ? "pause " : "resume "; }
  static void Describe(Type<Listener>&) {}
};

// The RESTORED event also comes when a maximized window gets smaller. It means that the player has returned only if the
// window was minimized before.
TEST_F(WindowEventsTest, GameResumesOnlyAfterItWasMinimized) {
  SDL_InitSubSystem(SDL_INIT_EVENTS);
  const Listener& listener = game->world.Adopt(std::make_unique<SceneObject>()).Add<Listener>();
  for (const int happened : {SDL_WINDOWEVENT_RESTORED, SDL_WINDOWEVENT_MINIMIZED, SDL_WINDOWEVENT_RESTORED}) {
    SDL_Event event{.window = {.type = SDL_WINDOWEVENT, .event = static_cast<Uint8>(happened)}};
    SDL_PushEvent(&event);
    WindowEvents::Handle();
  }
  EXPECT_EQ(listener.calls, "pause resume ");
  SDL_QuitSubSystem(SDL_INIT_EVENTS);
}

TEST_F(WindowEventsTest, LetterKeysAreNamedByTheirPlaceOnTheKeyboard) {
  SDL_InitSubSystem(SDL_INIT_EVENTS);
  constexpr SDL_Keycode RUSSIAN = 0x432;
  SDL_Event event{.key = {.type = SDL_KEYDOWN, .keysym = {.scancode = SDL_SCANCODE_D, .sym = RUSSIAN}}};
  SDL_PushEvent(&event);
  WindowEvents::Handle();
  game->input.Step();
  EXPECT_TRUE(game->input.WasPressed("D"));
  SDL_QuitSubSystem(SDL_INIT_EVENTS);
}

}  // namespace
