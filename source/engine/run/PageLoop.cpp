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
void PageShowGame();  // hides the loading screen; called when the first frame is about to be drawn
void PageUpdateKeyboard(bool isTyping, bool isFieldTouched);  // shows or hides a phone's on-screen keyboard
void PageLeave();
}

// The shortest time between two frames of the game. It limits the game to some 100 frames a second: on a faster display,
// the game only draws at every second or third refresh, which keeps a phone cool. At 120 refreshes a second, a refresh
// takes 8.3 ms, but Safari reports 8 or 9 ms, because it rounds times. So the limit must be above 9 ms, or the game would
// draw at some of these refreshes and skip others.
static constexpr double SHORTEST_FRAME = 9.5;  // milliseconds

static Stopwatch watch;

// Runs a frame of the game. The browser calls this for each frame of its display, but not while the page is hidden. `due` is
// the time for which the frame was planned, in milliseconds; the call may come late. Nothing in this function may block. An
// exception ends the game (noexcept), so that page.js can tell the player; otherwise the picture would freeze without a
// message.
static bool RunFrameIfDue(double due, void*) noexcept {
  static double lastDue = 0;
  if (due - lastDue < SHORTEST_FRAME) return true;
  lastDue = due;
  WindowEvents::Handle();
  engine->clock.SetDateOfDevice();
  engine->RunFrame(watch.Lap());
  PageUpdateKeyboard(engine->input.FocusedTextField(), engine->input.IsOnTextField());
  if (!engine->IsQuitting()) return true;
  WindowEvents::SetInBackground(true);  // also saves the player's progress and settings
  PageLeave();
  return false;
}

// Cancels touches that the phone takes over, such as a finger that pulls down the notifications or leaves the game by a
// gesture. SDL would report them as lifted, which would press the button where they began.
static bool CancelTouches(int, const EmscriptenTouchEvent* event, void*) {
  WindowEvents::Handle();  // registers touches that have just begun
  for (const EmscriptenTouchPoint& touch : std::span(event->touches, event->numTouches))
    if (touch.isChanged) engine->input.Lift(touch.identifier, true);
  return false;
}

void RunInWindow(const EngineSettings& given, const std::function<void(Engine&)>& start) {
  SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");  // a touch must not count as a mouse click too
  SDL_SetHint(SDL_HINT_MOUSE_TOUCH_EVENTS, "0");
  EngineSettings settings = given;
  settings.isMobile = PageIsOnPhone();
  auto* game = new Engine(settings);  // never deleted: it lives as long as the page
  game->random.Seed(static_cast<uint64_t>(std::chrono::system_clock::now().time_since_epoch().count()));
  game->clock.SetDateOfDevice();
  start(*game);
  watch.Lap();
  // `true`: the window's listener is called before SDL's own listener, which is on the canvas.
  emscripten_set_touchcancel_callback(EMSCRIPTEN_EVENT_TARGET_WINDOW, nullptr, true, CancelTouches);
  emscripten_request_animation_frame_loop(RunFrameIfDue, nullptr);
  PageShowGame();
}

// Functions that the page calls to report an event.
extern "C" {
EMSCRIPTEN_KEEPALIVE void OnPageHidden(bool isHidden) {
  if (isHidden == WindowEvents::IsInBackground()) return;
  WindowEvents::SetInBackground(isHidden);
  watch.Lap();
}
// Called when the player goes back. While a phone's keyboard is open, the first step back only closes the keyboard, and
// isn't reported. So a reported step ends the typing, and counts as Escape even if a text field has the focus.
EMSCRIPTEN_KEEPALIVE void OnPageBack() {
  engine->input.StopTyping();
  engine->input.PressKey("Escape");
  engine->input.LiftKey("Escape");
}
EMSCRIPTEN_KEEPALIVE void OnPageText(const char* text) { engine->input.Type(text); }
EMSCRIPTEN_KEEPALIVE void OnPageFile(const char* file) { engine->input.DropFile(file); }
EMSCRIPTEN_KEEPALIVE void OnPageNotSaved() { engine->preferences.onSaveFailed.Raise(); }
EMSCRIPTEN_KEEPALIVE void OnPageNotches(float left, float bottom, float right, float top) {
  engine->screen.notches = {left, bottom, right, top};
}
}
