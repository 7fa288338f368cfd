#include "engine/run/WindowEvents.h"

#include <SDL.h>

#include <utility>

#include "engine/Engine.h"
#include "engine/draw/Screen.h"
#include "engine/touch/Input.h"

static bool isInBackground = false;

bool WindowEvents::IsInBackground() { return isInBackground; }

void WindowEvents::SetInBackground(bool isHidden) {
  if (std::exchange(isInBackground, isHidden) != isHidden) engine->Pause(isHidden);
}

namespace {

glm::vec2 TouchPoint(const SDL_TouchFingerEvent& touch) {
  int width = 0, height = 0;
  SDL_GetWindowSize(SDL_GetWindowFromID(touch.windowID), &width, &height);
  return engine->screen.WindowToViewport({touch.x * static_cast<float>(width), touch.y * static_cast<float>(height)});
}

glm::vec2 MousePoint(int x, int y) { return engine->screen.WindowToViewport({x, y}); }

// Letter keys are named by their place on an English keyboard, so that the lanes lie under the same fingers on every
// keyboard. A phone's back key counts as Escape.
std::string KeyName(const SDL_Keysym& key) {
  if (key.scancode >= SDL_SCANCODE_A && key.scancode <= SDL_SCANCODE_Z) return SDL_GetScancodeName(key.scancode);
  return SDL_GetKeyName(key.sym == SDLK_AC_BACK ? SDLK_ESCAPE : key.sym);
}

void HandleEvent(const SDL_Event& event) {
  Input& input = engine->input;
  switch (event.type) {
    case SDL_QUIT:
      return engine->Quit();
    case SDL_WINDOWEVENT:
      if (event.window.event == SDL_WINDOWEVENT_SIZE_CHANGED) engine->screen.Resize(event.window.data1, event.window.data2);
      if (event.window.event == SDL_WINDOWEVENT_MINIMIZED) WindowEvents::SetInBackground(true);
      if (event.window.event == SDL_WINDOWEVENT_RESTORED) WindowEvents::SetInBackground(false);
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
      input.DropFile(event.drop.file);
      return SDL_free(event.drop.file);
    case SDL_TEXTINPUT:
      return input.Type(event.text.text);
    case SDL_KEYDOWN:
      if (event.key.keysym.sym == SDLK_BACKSPACE) input.Type("\b");
      if (event.key.keysym.sym == SDLK_RETURN) input.Type("\n");
      if (event.key.keysym.sym == SDLK_ESCAPE) input.Type("\x1b");
      if (!event.key.repeat) input.PressKey(KeyName(event.key.keysym));
      return;
    case SDL_KEYUP:
      return input.LiftKey(KeyName(event.key.keysym));
  }
}

}  // namespace

void WindowEvents::Handle() {
  SDL_Event event;
  while (SDL_PollEvent(&event)) HandleEvent(event);
}
