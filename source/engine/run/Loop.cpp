#include "engine/run/Loop.h"

#include <SDL.h>

#include <chrono>
#include <glm/vec4.hpp>
#include <thread>

#include "engine/Engine.h"
#include "engine/EngineSettings.h"
#include "engine/draw/Screen.h"
#include "engine/run/Stopwatch.h"
#include "engine/run/WindowEvents.h"
#include "engine/touch/Input.h"

namespace {

// Asks a phone how far its notches and rounded corners reach into the display. On a desktop nothing covers a window.
void FollowNotches(bool isMobile) {
  SDL_Rect all, free;
  if (!isMobile || SDL_GetDisplayBounds(0, &all) != 0 || SDL_GetDisplayUsableBounds(0, &free) != 0 || all.h <= 0) return;
  const float pixels = static_cast<float>(engine->screen.Height()) / static_cast<float>(all.h);
  engine->screen.notches =
      pixels * glm::vec4(free.x - all.x, all.y + all.h - free.y - free.h, all.x + all.w - free.x - free.w, free.y - all.y);
}

// Turns text input on while the player types into a field. On a phone, this also shows the on-screen keyboard.
void FollowTyping() {
  const bool isTyping = engine->input.FocusedTextField();
  if (isTyping != (SDL_IsTextInputActive() == SDL_TRUE)) isTyping ? SDL_StartTextInput() : SDL_StopTextInput();
}

}  // namespace

void RunInWindow(const EngineSettings& settings, const std::function<void(Engine&)>& start) {
  SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");  // a touch must not count as a mouse click too
  SDL_SetHint(SDL_HINT_MOUSE_TOUCH_EVENTS, "0");
  SDL_SetHint(SDL_HINT_ANDROID_TRAP_BACK_BUTTON, "1");  // lets the game handle Android's back button as a key
  Engine game(settings);
  game.random.Seed(static_cast<uint64_t>(std::chrono::system_clock::now().time_since_epoch().count()));
  game.clock.SetDateOfDevice();
  start(game);
  Stopwatch watch;
  while (!game.IsQuitting()) {
    const bool wasAway = WindowEvents::IsInBackground();
    if (wasAway) SDL_WaitEvent(nullptr);
    WindowEvents::Handle();
    if (WindowEvents::IsInBackground()) continue;
    const double seconds = watch.Lap();
    game.clock.SetDateOfDevice();  // the device may have slept, or changed its time zone
    game.RunFrame(wasAway ? 0 : seconds);
    FollowTyping();
    FollowNotches(settings.isMobile);
    // Keeps the frame rate where drawing doesn't wait for the display, for example while nothing is drawn yet.
    std::this_thread::sleep_until(watch.LastLap() + std::chrono::duration<double>(game.screen.MatchRefreshRate() - 0.001));
  }
}
