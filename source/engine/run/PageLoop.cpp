#include <SDL_hints.h>
#include <emscripten.h>

#include <chrono>

#include "engine/Engine.h"
#include "engine/EngineSettings.h"
#include "engine/draw/Screen.h"
#include "engine/files/Preferences.h"
#include "engine/run/Loop.h"
#include "engine/run/WindowEvents.h"
#include "engine/touch/Input.h"

extern "C" {
bool PageIsOnPhone();
void PageBegin();                  // the title is about to stand
void PageShowKeys(bool isTyping);  // a keyboard, where there are no keys
void PageLeave();
}

static constexpr double SHORTEST_FRAME = 0.6 / 60;  // seconds; a faster display shows each picture twice

static std::chrono::steady_clock::time_point last;

// The browser asks for each frame, and for none while the page is hidden. Nobody may keep it waiting.
static void Turn() {
  const auto now = std::chrono::steady_clock::now();
  const double seconds = std::chrono::duration<double>(now - last).count();
  if (seconds < SHORTEST_FRAME) return;
  last = now;
  WindowEvents::Handle();
  engine->clock.SetDateOfDevice();
  engine->Frame(seconds);
  PageShowKeys(engine->input.TypesInto());
  if (!engine->IsQuitting()) return;
  emscripten_cancel_main_loop();
  WindowEvents::SetInBackground(true);  // which saves what is to be kept
  PageLeave();
}

void RunInWindow(const EngineSettings& given, const std::function<void(Engine&)>& start) {
  SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");  // a finger is not a mouse as well
  SDL_SetHint(SDL_HINT_MOUSE_TOUCH_EVENTS, "0");
  EngineSettings settings = given;
  settings.isMobile = PageIsOnPhone();
  auto* game = new Engine(settings);  // it lives as long as the page
  game->random.Seed(static_cast<uint64_t>(std::chrono::system_clock::now().time_since_epoch().count()));
  game->clock.SetDateOfDevice();
  start(*game);
  last = std::chrono::steady_clock::now();
  emscripten_set_main_loop(Turn, 0, false);
  PageBegin();
}

// What the page tells, whenever it happens.
extern "C" {
EMSCRIPTEN_KEEPALIVE void OnPageHidden(bool isHidden) {
  if (isHidden == WindowEvents::IsInBackground()) return;
  WindowEvents::SetInBackground(isHidden);
  last = std::chrono::steady_clock::now();
}
EMSCRIPTEN_KEEPALIVE void OnPageBack() {
  engine->input.PressKey("Escape");
  engine->input.LiftKey("Escape");
}
EMSCRIPTEN_KEEPALIVE void OnPageText(const char* text) { engine->input.Type(text); }
EMSCRIPTEN_KEEPALIVE void OnPageFile(const char* file) { engine->input.Drop(file); }
EMSCRIPTEN_KEEPALIVE void OnPageNotKept() { engine->preferences.onSaveFailed.Raise(); }
EMSCRIPTEN_KEEPALIVE void OnPageNotches(float left, float bottom, float right, float top) {
  engine->screen.notches = {left, bottom, right, top};
}
}
