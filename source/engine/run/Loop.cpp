#include "engine/run/Loop.h"

#include <SDL.h>

#include <chrono>
#include <glm/vec4.hpp>
#include <thread>

#include "engine/Engine.h"
#include "engine/EngineSettings.h"
#include "engine/draw/Screen.h"
#include "engine/scene/Scenes.h"
#include "engine/touch/Input.h"

namespace {

constexpr double SHORTEST_FRAME = 1.0 / 60;  // some movements of the game are made for 60 frames a second

bool isInBackground = false;  // nothing moves, and nothing is drawn

void SetInBackground(bool isThere) {
  isInBackground = isThere;
  engine->Pause(isThere);
}

glm::vec2 TouchPoint(const SDL_TouchFingerEvent& touch) {
  int width = 0, height = 0;
  SDL_GetWindowSize(SDL_GetWindowFromID(touch.windowID), &width, &height);
  return engine->screen.FromWindow({touch.x * static_cast<float>(width), touch.y * static_cast<float>(height)});
}

glm::vec2 MousePoint(int x, int y) { return engine->screen.FromWindow({x, y}); }

// A phone says which part of its display is free of notches and rounded corners. On a desktop nothing covers a window.
void FollowNotches(bool isMobile) {
  SDL_Rect all, free;
  if (!isMobile || SDL_GetDisplayBounds(0, &all) != 0 || SDL_GetDisplayUsableBounds(0, &free) != 0 || all.h <= 0) return;
  const float pixels = static_cast<float>(engine->screen.Height()) / static_cast<float>(all.h);
  engine->screen.notches =
      pixels * glm::vec4(free.x - all.x, all.y + all.h - free.y - free.h, all.x + all.w - free.x - free.w, free.y - all.y);
}

// A phone's back key leads out, as Escape does.
std::string NameOf(SDL_Keycode key) { return SDL_GetKeyName(key == SDLK_AC_BACK ? SDLK_ESCAPE : key); }

void Handle(const SDL_Event& event) {
  Input& input = engine->input;
  switch (event.type) {
    case SDL_QUIT:
      return engine->Quit();
    case SDL_WINDOWEVENT:
      if (event.window.event == SDL_WINDOWEVENT_SIZE_CHANGED) engine->screen.Resize(event.window.data1, event.window.data2);
      if (event.window.event == SDL_WINDOWEVENT_MINIMIZED) SetInBackground(true);
      if (event.window.event == SDL_WINDOWEVENT_RESTORED) SetInBackground(false);
      return;
    case SDL_FINGERDOWN:
      return input.Press(event.tfinger.fingerId, TouchPoint(event.tfinger));
    case SDL_FINGERMOTION:
      return input.Move(event.tfinger.fingerId, TouchPoint(event.tfinger));
    case SDL_FINGERUP:
      return input.Lift(event.tfinger.fingerId);
    case SDL_MOUSEBUTTONDOWN:
      if (event.button.button == SDL_BUTTON_LEFT) input.Press(Input::MOUSE, MousePoint(event.button.x, event.button.y));
      return;
    case SDL_MOUSEMOTION:
      return input.Move(Input::MOUSE, MousePoint(event.motion.x, event.motion.y));
    case SDL_MOUSEBUTTONUP:
      if (event.button.button == SDL_BUTTON_LEFT) input.Lift(Input::MOUSE);
      return;
    case SDL_MOUSEWHEEL: {
      int x = 0, y = 0;
      SDL_GetMouseState(&x, &y);
      return input.Wheel(MousePoint(x, y), {event.wheel.preciseX, event.wheel.preciseY});
    }
    case SDL_DROPFILE:
      input.Drop(event.drop.file);
      return SDL_free(event.drop.file);
    case SDL_TEXTINPUT:
      return input.Type(event.text.text);
    case SDL_KEYDOWN:
      if (event.key.keysym.sym == SDLK_BACKSPACE) input.Type("\b");
      if (event.key.keysym.sym == SDLK_RETURN) input.Type("\n");
      if (event.key.keysym.sym == SDLK_ESCAPE) input.Type("\x1b");
      if (!event.key.repeat) input.PressKey(NameOf(event.key.keysym.sym));
      return;
    case SDL_KEYUP:
      return input.LiftKey(NameOf(event.key.keysym.sym));
  }
}

// Where there are no keys, this shows some.
void FollowTyping() {
  const bool isTyping = engine->input.TypesInto();
  if (isTyping != (SDL_IsTextInputActive() == SDL_TRUE)) isTyping ? SDL_StartTextInput() : SDL_StopTextInput();
}

}  // namespace

void RunInWindow(const EngineSettings& settings, const std::function<void(Engine&)>& start) {
  SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");  // a finger is not a mouse as well
  SDL_SetHint(SDL_HINT_MOUSE_TOUCH_EVENTS, "0");
  SDL_SetHint(SDL_HINT_ANDROID_TRAP_BACK_BUTTON, "1");  // it reaches the game, and not the phone
  Engine game(settings);
  game.random.Seed(static_cast<uint64_t>(std::chrono::system_clock::now().time_since_epoch().count()));
  game.clock.SetDateOfDevice();
  start(game);
  using Clock = std::chrono::steady_clock;
  auto last = Clock::now();
  while (!game.IsQuitting()) {
    const bool wasAway = isInBackground;
    if (wasAway) SDL_WaitEvent(nullptr);
    SDL_Event event;
    while (SDL_PollEvent(&event)) Handle(event);
    if (isInBackground) continue;
    const auto now = Clock::now();
    if (wasAway) last = now;
    const double seconds = std::chrono::duration<double>(now - last).count();
    last = now;
    game.clock.SetDateOfDevice();  // which may have slept, or crossed a border
    game.Frame(seconds);
    FollowTyping();
    FollowNotches(settings.isMobile);
    std::this_thread::sleep_until(now + std::chrono::duration<double>(SHORTEST_FRAME - 0.001));
  }
}
