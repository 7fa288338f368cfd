#include "engine/touch/Input.h"

#include <algorithm>

#include "engine/Engine.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Screen.h"
#include "engine/touch/Colliders.h"
#include "engine/ui/Canvases.h"
#include "engine/ui/Controls.h"
#include "engine/ui/TextField.h"

static constexpr float DRAG_BEGINS = 0.02f;  // how far a finger may slip before a tap becomes a drag, in screen widths
static constexpr float SAME_PLACE = 0.1f;    // how far apart the two taps of a double tap may be, in screen widths
static constexpr double REACTION = 0.5;      // seconds that players need to react to something new on the screen

// --- incoming events -------------------------------------------------------------------------------------------------

void Input::Press(int64_t finger, glm::vec2 position, bool onlyNotes) {
  events.push_back({Event::Kind::PRESS, finger, position, onlyNotes});
}
void Input::Move(int64_t finger, glm::vec2 position) { events.push_back({Event::Kind::MOVE, finger, position}); }
void Input::Lift(int64_t finger, bool canceled) {
  events.push_back({canceled ? Event::Kind::CANCEL : Event::Kind::LIFT, finger});
}

void Input::Wheel(glm::vec2 position, glm::vec2 notches) { wheelTurns.push_back({position, notches}); }

// Returns the finger number for a key that acts as a finger: a large negative number, which neither a real finger nor the
// mouse has.
static int64_t FingerOf(const std::string& key) {
  return static_cast<int64_t>(std::hash<std::string>()(key) | uint64_t{1} << 63);
}

void Input::Type(const std::string& text) { letters += text; }

void Input::PressKey(const std::string& key) {
  if (focusedField || !down.insert(key).second) return;
  keyEvents.push_back({key, true});
  if (const auto lane = laneKeys.find(key); lane != laneKeys.end()) Press(FingerOf(key), lane->second, true);
}

void Input::LiftKey(const std::string& key) {
  if (down.erase(key) == 0) return;
  keyEvents.push_back({key, false});
  Lift(FingerOf(key));
}

void Input::DropFile(const std::string& file) { droppedFiles.push_back(file); }

void Input::Cancel() {
  events.clear();
  for (const Finger& finger : fingers) Lift(finger.id, true);
  for (const std::string& key : std::exchange(down, {})) keyEvents.push_back({key, false});
}

void Input::IgnoreTapsBriefly() { ignoresTapsUntil = engine->clock.real + REACTION; }

// --- the input of a frame --------------------------------------------------------------------------------------------

void Input::Step() {
  StepKeys();
  StepFingers();
  for (Finger& finger : fingers)
    if (!finger.touch.onlyNotes) HandleFinger(finger);
  StepWheel();
  StepLetters();
  for (const std::string& file : std::exchange(droppedFiles, {})) onDropFile.Raise(file);
}

void Input::StepKeys() {
  pressed.clear();
  lifted.clear();
  std::vector<KeyEvent> later;  // a key's second event in a frame waits for the next frame, so that the game sees both
  for (KeyEvent& event : std::exchange(keyEvents, {})) {
    if (pressed.contains(event.key) || lifted.contains(event.key)) {
      later.push_back(std::move(event));
      continue;
    }
    (event.isDown ? pressed : lifted).insert(event.key);
    if (event.isDown)
      held.insert(event.key);
    else
      held.erase(event.key);
  }
  keyEvents = std::move(later);
}

void Input::StepFingers() {
  std::erase_if(fingers, [](const Finger& finger) { return finger.touch.HasEnded(); });
  for (Finger& finger : fingers) finger.touch.phase = Touch::Phase::STATIONARY;
  std::vector<Event> later;
  for (const Event& event : std::exchange(events, {})) {
    const bool waits = std::ranges::find(later, event.finger, &Event::finger) != later.end();
    if (waits || !Take(event)) later.push_back(event);
  }
  events = std::move(later);
  touches.clear();
  for (const Finger& finger : fingers) touches.push_back(finger.touch);
}

Input::Finger* Input::Find(int64_t id) {
  const auto found =
      std::ranges::find_if(fingers, [id](const Finger& finger) { return finger.id == id && !finger.touch.HasEnded(); });
  return found == fingers.end() ? nullptr : &*found;
}

// Returns false if the event must wait for the next frame, because a touch can't begin and end in the same frame.
bool Input::Take(const Event& event) {
  Finger* finger = Find(event.finger);
  if (event.kind == Event::Kind::PRESS) {
    if (finger) finger->touch.phase = Touch::Phase::CANCELED;  // the event that ended this finger's previous touch was lost
    Begin(event);
    return true;
  }
  if (!finger) return true;
  Touch& touch = finger->touch;
  if (event.kind == Event::Kind::MOVE) {
    touch.position = event.position;
    if (touch.phase == Touch::Phase::STATIONARY) touch.phase = Touch::Phase::MOVED;
    return true;
  }
  if (touch.phase == Touch::Phase::BEGAN) return false;
  touch.phase = event.kind == Event::Kind::LIFT ? Touch::Phase::ENDED : Touch::Phase::CANCELED;
  return true;
}

void Input::Begin(const Event& event) {
  Touch touch = {.position = event.position, .onlyNotes = event.onlyNotes};
  const auto isTaken = [&](const Finger& finger) { return finger.touch.slot == touch.slot; };
  while (std::ranges::any_of(fingers, isTaken)) ++touch.slot;
  fingers.push_back({.id = event.finger, .touch = touch, .start = event.position});
}

// --- what fingers touch ----------------------------------------------------------------------------------------------

bool Input::IsOverInterface(glm::vec2 position) const { return engine->canvases.GraphicAt(position) != nullptr; }

static Touchable* ControlAbove(SceneObject* object, const std::function<bool(Touchable&)>& accepts) {
  for (; object; object = object->Parent())
    for (const auto& component : object->Components())
      if (auto* control = dynamic_cast<Touchable*>(component.get()))
        if (control->IsActive() && accepts(*control)) return control;
  return nullptr;
}

static Touchable* ControlOf(Graphic* graphic) {
  return graphic ? ControlAbove(&graphic->Object(), [](const Touchable&) { return true; }) : nullptr;
}

static bool IsOver(glm::vec2 point, const Touchable& control) {
  return ControlOf(engine->canvases.GraphicAt(point)) == &control;
}

void Input::StepWheel() {
  for (const WheelTurn& turn : std::exchange(wheelTurns, {}))
    if (Graphic* graphic = engine->canvases.GraphicAt(turn.position))
      ControlAbove(&graphic->Object(), [&](Touchable& control) { return control.OnWheel(turn.notches); });
}

void Input::StartTyping(TextField& field) {
  focusedField = field;
  letters.clear();
}

void Input::StopTyping() { focusedField = nullptr; }

bool Input::IsOnTextField() const {
  return std::ranges::any_of(fingers, [](const Finger& finger) {
    return dynamic_cast<TextField*>(finger.control.get()) && IsOver(finger.touch.position, *finger.control);
  });
}

void Input::StepLetters() {
  const std::string now = std::exchange(letters, {});
  if (!focusedField || now.empty()) return;
  const Ref<TextField> field = focusedField;
  const size_t end = now.find_first_of("\n\x1b");
  if (end != now.npos) focusedField = nullptr;
  TryCall(*field, [&] {
    field->Write(now.substr(0, end));
    if (end != now.npos && now[end] == '\n') field->onEnter.Raise();
  });
}

void Input::ReleaseControls(const SceneObject& tree) {
  for (Finger& finger : fingers) {
    const SceneObject* object = finger.control ? &finger.control->Object() : nullptr;
    while (object && object != &tree) object = object->Parent();
    if (!object) continue;
    TryCall(*finger.control, [&] { finger.control->OnPointerUp(finger.touch.position); });
    finger.control = nullptr;
  }
}

void Input::HandleFinger(Finger& finger) {
  switch (finger.touch.phase) {
    case Touch::Phase::BEGAN:
      return OnFingerDown(finger);
    case Touch::Phase::MOVED:
      return Drag(finger);
    case Touch::Phase::STATIONARY:
      return;
    case Touch::Phase::ENDED:
      Drag(finger);  // the finger may have moved in the same frame in which it was lifted
      [[fallthrough]];
    case Touch::Phase::CANCELED:
      return OnFingerUp(finger);
  }
}

// Whether a tap was probably meant for a control that has just disappeared: either IgnoreTapsBriefly() was called a moment
// ago, or this is the second of two quick taps on the same place, and the control there has changed since the first one.
bool Input::IsMeantForVanishedControl(glm::vec2 point) const {
  if (engine->clock.real < ignoresTapsUntil) return true;
  const float way = glm::distance(point, latestTap.place) / static_cast<float>(engine->screen.Width());
  const bool isSecondTap = engine->clock.real - latestTap.time < REACTION && way < SAME_PLACE;
  return isSecondTap && ControlOf(engine->canvases.GraphicAt(latestTap.place)) != latestTap.control;
}

void Input::OnFingerDown(Finger& finger) {
  focusedField = nullptr;
  const glm::vec2 point = finger.touch.position;
  Graphic* graphic = engine->canvases.GraphicAt(point);
  Touchable* control = ControlOf(graphic);
  if (control && IsMeantForVanishedControl(point)) return;
  latestTap = {point, engine->clock.real, control};
  if (graphic) {
    if (Touchable* moving = ControlAbove(&graphic->Object(), [](const Touchable& c) { return c.InterceptsTouches(); }))
      control = moving;
    const auto isItsOwn = [control](const Finger& other) { return other.control == control && !other.touch.HasEnded(); };
    if (!control || std::ranges::any_of(fingers, isItsOwn)) return;
    finger.control = control;
    TryCall(*control, [&] { control->OnPointerDown(point); });
    return;
  }
  const Camera* camera = Camera::Main();
  const Component* collider = camera ? engine->contacts.ColliderAt(camera->ToWorld(point)) : nullptr;
  if (!collider) return;
  finger.object = collider->Object();
  ForEachActiveComponent(collider->Object(), [](Component& listener) { listener.OnPress(); });
}

void Input::Drag(Finger& finger) {
  if (!finger.control) return;
  const glm::vec2 point = finger.touch.position, way = point - finger.start;
  if (!finger.isDragTaken && glm::length(way) > DRAG_BEGINS * static_cast<float>(engine->screen.Width())) {
    latestTap = {};  // the touch was a drag, not a tap
    Touchable* taker = ControlAbove(&finger.control->Object(), [way](const Touchable& c) { return c.TakesDrag(way); });
    finger.isDragTaken = taker;  // if no control takes the drag yet, one may do so when the finger changes direction
    if (taker && taker != finger.control) {
      TryCall(*finger.control, [&] { finger.control->OnPointerUp(point); });
      for (Finger& other : fingers)
        if (other.control == taker) other.control = nullptr;  // a second finger on a scroll view replaces the first one
      finger.control = taker;
      TryCall(*taker, [&] { taker->OnPointerDown(point); });
    }
  }
  if (finger.control) TryCall(*finger.control, [&] { finger.control->OnPointerMove(point); });
}

void Input::OnFingerUp(Finger& finger) {
  const glm::vec2 point = finger.touch.position;
  const bool isClick = finger.control && finger.touch.phase == Touch::Phase::ENDED && finger.control->interactable &&
                       IsOver(point, *finger.control);
  if (finger.control) TryCall(*finger.control, [&] { finger.control->OnPointerUp(point); });
  if (finger.control && isClick) TryCall(*finger.control, [&] { finger.control->OnClick(); });
  if (finger.object) ForEachActiveComponent(*finger.object, [](Component& listener) { listener.OnRelease(); });
}
