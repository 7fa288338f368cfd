#include <SDL_hints.h>
#include <emscripten.h>
#include <emscripten/html5.h>

#include <chrono>
#include <span>

#include "engine/Engine.h"
#include "engine/EngineSettings.h"
#include "engine/draw/Screen.h"
#include "engine/files/Preferences.h"
#include "engine/run/Loop.h"
#include "engine/run/Stopwatch.h"
#include "engine/run/WindowEvents.h"
#include "engine/touch/Input.h"

extern "C" {
bool PageIsOnPhone();
void PageBegin();                                       // the title is about to stand
void PageShowKeys(bool isTyping, bool isFieldTouched);  // a keyboard, where there are no keys
void PageLeave();
}

// Displays show 60, 90, 120 or more pictures a second. Up to 100 each one is drawn; of faster ones every second or third,
// which is 60 to 82 a second, always evenly, and keeps a phone cool. Safari tells whole milliseconds: of 120 pictures a
// second some last 9 for it.
static constexpr double SHORTEST_FRAME = 9.5;  // milliseconds

static Stopwatch watch;

// The browser asks for each frame of its display, and says when that was due: it may ask late. While the page is hidden it
// asks for none. Nobody may keep it waiting. After an exception it would ask no more, and the player would look at a picture
// that stands still: noexcept ends the game, and page.js says so.
static bool Turn(double due, void*) noexcept {
  static double lastDue = 0;
  if (due - lastDue < SHORTEST_FRAME) return true;
  lastDue = due;
  WindowEvents::Handle();
  engine->clock.SetDateOfDevice();
  engine->Frame(watch.Lap());
  PageShowKeys(engine->input.TypesInto(), engine->input.IsOnTextField());
  if (!engine->IsQuitting()) return true;
  WindowEvents::SetInBackground(true);  // which saves what is to be kept
  PageLeave();
  return false;
}

// A finger that pulls down the notices, or leaves the game by the phone's own gesture, presses no button where it began. SDL
// would say that it was lifted.
static bool LoseTouches(int, const EmscriptenTouchEvent* event, void*) {
  WindowEvents::Handle();  // it may just have come down
  for (const EmscriptenTouchPoint& touch : std::span(event->touches, event->numTouches))
    if (touch.isChanged) engine->input.Lift(touch.identifier, true);
  return false;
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
  watch.Lap();
  emscripten_set_touchcancel_callback(EMSCRIPTEN_EVENT_TARGET_WINDOW, nullptr, true, LoseTouches);  // before SDL hears of it
  emscripten_request_animation_frame_loop(Turn, nullptr);
  PageBegin();
}

// What the page tells, whenever it happens.
extern "C" {
EMSCRIPTEN_KEEPALIVE void OnPageHidden(bool isHidden) {
  if (isHidden == WindowEvents::IsInBackground()) return;
  WindowEvents::SetInBackground(isHidden);
  watch.Lap();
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
