#include "engine/motion/Animator.h"

#include <algorithm>
#include <cmath>
#include <glm/common.hpp>

#include "engine/Engine.h"
#include "engine/draw/Drawable.h"
#include "engine/scene/Callbacks.h"
#include "engine/scene/SceneFile.h"

using Machine = AnimationMachine;
using Part = AnimationMachine::Part;

static constexpr float GREATEST_SPEED = 100;

// Plays an animation state machine on the objects below an Animator. All names are looked up once, in the constructor.
class Animator::Figure {
 public:
  Figure(SceneObject& object, Machine* machine);

  void StartAnew();
  void Enter(int next, double from, float fadeSeconds);
  void Step(double seconds, std::vector<Call>& due);
  void Show();
  void ResetToRest();  // undoes the animation at once, without a fade
  const Machine::State* Now() const { return state < 0 ? nullptr : &machine->states[static_cast<size_t>(state)]; }
  float Speed() const;

  const Ref<Machine> machine;
  std::vector<float> values;  // the current values of machine->parameters
  double time = 0;            // position in the current state, in seconds; at speed 2, it grows by 2 a second
  bool isListed = false;      // in Animations::animators

 private:
  // The target of a channel: a number, a picture, or whether an object is active.
  struct Place {
    Ref<Referable> owner;
    float* number = nullptr;
    Ref<Sprite>* sprite = nullptr;
    SceneObject* object = nullptr;
    float rest = 0;  // the target's value before any animation
    Ref<Sprite> restSprite;
    float fadeStart = 0;  // the target's value when the current fade began
    bool isScale = false, isTracked = false, isLeaving = false;
  };

  static Place Find(SceneObject& root, const Machine::Channel& channel);
  void ShowTrack(const Machine::Track& track, float at, float part);
  void PutBack(float part);
  void Set(Place& place, float value, const Ref<Sprite>& sprite, float part);
  void Switch();
  void TakeDueCalls(std::vector<Call>& due);
  bool Allows(const Machine::Transition& transition) const;
  void UseTriggers(const Machine::Transition& transition);

  std::vector<Place> places;             // the values that the animations change, one for each of machine->channels
  std::vector<std::vector<Call>> calls;  // one list for each state
  std::vector<std::pair<Ref<SceneObject>, bool>> switches;
  int state = -1;
  bool isLeaving = false;  // whether some values are fading back to what they were before the animation
  double fade = 0, fadeLength = 0;
  size_t nextCall = 0;
  double rounds = 0;
};

// --- binding ---------------------------------------------------------------------------------------------------------

Animator::Figure::Figure(SceneObject& object, Machine* machine) : machine(machine) {
  if (!machine) return;
  const auto reader = MakeReader(object, machine->name + ".anim.json");
  for (const Machine::Channel& channel : machine->channels) {
    places.push_back(Find(object, channel));
    if (places.back().owner || std::exchange(channel.isReported, true)) continue;
    reader->ReportError(channel.where + ": there is no such object or property");
  }
  for (const Machine::State& machineState : machine->states) {
    const Reader::FieldScope inside(*reader, machineState.name);
    auto& found = calls.emplace_back();
    for (const Machine::TimedCall& call : machineState.calls)
      found.push_back(FindCall(object, call.action, call.argument, *reader));
  }
  for (const Machine::Parameter& parameter : machine->parameters) values.push_back(parameter.start);
}

// Finds a field by its name in the drawable components of an object, and sets `owner` to the component that has the field.
template <class V>
static V* FindSeen(const SceneObject& object, std::string_view field, Ref<Referable>& owner) {
  for (const auto& component : object.Components()) {
    if (!dynamic_cast<Drawable*>(component.get())) continue;
    V* value = component->Info().FindField<V>(dynamic_cast<void*>(component.get()), field);
    if (value) return owner = *component, value;
  }
  return nullptr;
}

static float* FindNumber(SceneObject& object, Part part, Ref<Referable>& owner) {
  if (part >= Part::RED && part <= Part::ALPHA) {
    Color* color = FindSeen<Color>(object, "color", owner);
    if (!color) return nullptr;
    return part == Part::RED ? &color->r : part == Part::GREEN ? &color->g : part == Part::BLUE ? &color->b : &color->a;
  }
  owner = object;
  switch (part) {
    case Part::X:
      return &object.position.x;
    case Part::Y:
      return &object.position.y;
    case Part::ROTATION:
      return &object.rotation.z;
    case Part::SCALE_X:
      return &object.scale.x;
    case Part::SCALE_Y:
      return &object.scale.y;
    default:
      return nullptr;
  }
}

Animator::Figure::Place Animator::Figure::Find(SceneObject& root, const Machine::Channel& channel) {
  Place place;
  SceneObject* object = root.Child(channel.path);
  if (!object) return place;
  if (channel.part == Part::SPRITE) {
    place.sprite = FindSeen<Ref<Sprite>>(*object, "sprite", place.owner);
    if (place.sprite) place.restSprite = *place.sprite;
  } else if (channel.part == Part::ACTIVE) {
    place.owner = place.object = object;
    place.rest = object->IsActiveSelf();
  } else {
    place.number = FindNumber(*object, channel.part, place.owner);
    place.isScale = channel.part == Part::SCALE_X || channel.part == Part::SCALE_Y;
    if (place.number) place.rest = *place.number;
  }
  return place;
}

// --- from state to state ---------------------------------------------------------------------------------------------

void Animator::Figure::StartAnew() {
  ResetToRest();
  state = -1;
  if (!machine || machine->states.empty()) return;
  for (size_t i = 0; i < values.size(); ++i)
    if (machine->parameters[i].kind == Machine::Kind::TRIGGER) values[i] = 0;
  Enter(machine->start, 0, 0);
}

// Changes the state. The fade starts from the current pose, even in the middle of another fade.
void Animator::Figure::Enter(int next, double from, float fadeSeconds) {
  state = next;
  time = from;
  fade = 0;
  fadeLength = fadeSeconds;
  rounds = 0;
  const auto isEarlier = [from](const Machine::TimedCall& call) { return call.time < from; };
  nextCall = static_cast<size_t>(std::ranges::count_if(Now()->calls, isEarlier));

  for (Place& place : places) {
    place.isLeaving = place.isLeaving || place.isTracked;
    isLeaving = isLeaving || place.isLeaving;
    place.isTracked = false;
    if (place.number && place.owner) place.fadeStart = *place.number;
  }
  for (const Machine::Track& track : Now()->tracks)
    for (int i = 0; i < track.count; ++i) {
      Place& place = places[static_cast<size_t>(track.channels[static_cast<size_t>(i)])];
      place.isTracked = true;
      place.isLeaving = false;
    }
}

void Animator::Figure::ResetToRest() {
  for (Place& place : places) {
    if (place.isTracked || place.isLeaving) Set(place, place.rest, place.restSprite, 1);
    place.isTracked = place.isLeaving = false;
  }
  Switch();
}

float Animator::Figure::Speed() const {
  const Machine::State* now = Now();
  if (!now) return 0;
  const float asked = now->speedParameter < 0 ? now->speed : values[static_cast<size_t>(now->speedParameter)];
  return asked > 0 ? std::min(asked, GREATEST_SPEED) : 0;
}

void Animator::Figure::Step(double seconds, std::vector<Call>& due) {
  if (state < 0) return;
  time += seconds * Speed();
  fade += seconds;
  if (seconds > 0) TakeDueCalls(due);
  for (const Machine::Transition& transition : machine->transitions) {
    if (!Allows(transition)) continue;
    UseTriggers(transition);
    if (transition.to < 0) continue;
    Enter(transition.to, 0, transition.fade);
    TakeDueCalls(due);
    break;
  }
  Show();
}

bool Animator::Figure::Allows(const Machine::Transition& transition) const {
  if (transition.from >= 0 && transition.from != state) return false;
  if (transition.at >= 0 && time < transition.at * Now()->length) return false;
  return std::ranges::all_of(transition.when, [this](const Machine::Condition& condition) {
    return condition.IsMet(values[static_cast<size_t>(condition.parameter)]);
  });
}

void Animator::Figure::UseTriggers(const Machine::Transition& transition) {
  for (const Machine::Condition& condition : transition.when) {
    const auto parameter = static_cast<size_t>(condition.parameter);
    if (machine->parameters[parameter].kind == Machine::Kind::TRIGGER) values[parameter] = 0;
  }
}

void Animator::Figure::TakeDueCalls(std::vector<Call>& due) {
  const Machine::State& now = *Now();
  const auto& found = calls[static_cast<size_t>(state)];
  while (!found.empty()) {
    if (nextCall == found.size()) {
      if (!now.loop) return;
      nextCall = 0;
      ++rounds;
    }
    if (rounds * now.length + now.calls[nextCall].time > time) return;
    due.push_back(found[nextCall++]);
  }
}

// --- the pose --------------------------------------------------------------------------------------------------------

void Animator::Figure::Show() {
  if (state < 0) return;
  const Machine::State& now = *Now();
  const auto at = static_cast<float>(now.loop ? std::fmod(time, now.length) : time);
  const auto part = fade < fadeLength ? static_cast<float>(fade / fadeLength) : 1;
  for (const Machine::Track& track : now.tracks) ShowTrack(track, at, part);
  if (isLeaving) PutBack(part);
  isLeaving = isLeaving && part < 1;
  Switch();
}

void Animator::Figure::ShowTrack(const Machine::Track& track, float at, float part) {
  const auto next = std::ranges::find_if(track.keys, [at](const Machine::Key& key) { return key.time > at; });
  const Machine::Key& from = next == track.keys.begin() ? *next : *std::prev(next);
  glm::vec4 value = from.value;
  if (next != track.keys.begin() && next != track.keys.end() && !next->steps)
    value = glm::mix(value, next->value, ApplyEase(next->ease, (at - from.time) / (next->time - from.time)));
  for (int i = 0; i < track.count; ++i) Set(places[static_cast<size_t>(track.channels[i])], value[i], from.sprite, part);
}

void Animator::Figure::PutBack(float part) {
  for (Place& place : places) {
    if (!place.isLeaving) continue;
    Set(place, place.rest, place.restSprite, part);
    place.isLeaving = part < 1;
  }
}

// Sets an animated value. During a fade, `part` grows from 0 to 1, and numbers move gradually to their new value. Pictures
// change when half of the fade is over, and so does a scale that mirrors the object. Objects are shown or hidden at once.
void Animator::Figure::Set(Place& place, float value, const Ref<Sprite>& sprite, float part) {
  if (!place.owner) return;
  const bool isMirrored = place.isScale && place.fadeStart * value < 0;
  const float reached = !isMirrored ? part : part < 0.5f ? 0 : 1;
  if (place.number) *place.number = reached < 1 ? glm::mix(place.fadeStart, value, reached) : value;
  if (place.sprite && part >= 0.5f) *place.sprite = sprite;
  if (place.object && place.object->IsActiveSelf() != (value != 0)) switches.emplace_back(*place.object, value != 0);
}

// Shows and hides objects, after all other changes, because an object's OnEnable or OnDisable may call this animator.
void Animator::Figure::Switch() {
  if (switches.empty()) return;
  for (const auto& [object, isOn] : std::exchange(switches, {}))
    if (object) object->SetActive(isOn);
}

// --- the component ---------------------------------------------------------------------------------------------------

Animator::Animator() = default;
Animator::~Animator() = default;

Animator::Figure& Animator::CurrentFigure() const {
  if (figure && figure->machine == controller) return *figure;
  if (figure) figure->ResetToRest();
  const bool isListed = figure && figure->isListed;
  figure = std::make_unique<Figure>(Object(), controller.get());
  figure->isListed = isListed;
  figure->StartAnew();
  return *figure;
}

void Animator::OnEnable() {
  CurrentFigure().StartAnew();
  figure->Show();
  engine->animations.Add(*this);
}

bool Animator::Has(std::string_view parameter) const { return controller && controller->FindParameter(parameter) >= 0; }

void Animator::SetTrigger(const std::string& trigger) {
  if (!IsActive() || !controller) return;
  if (!Has(trigger)) return Log::Error("{}: {} has no trigger \"{}\"", Path(), controller->name, trigger);
  Set(trigger, 1);
}
void Animator::ResetTrigger(const std::string& trigger) { Set(trigger, 0); }

void Animator::Set(std::string_view parameter, float value) {
  if (Has(parameter)) CurrentFigure().values[static_cast<size_t>(controller->FindParameter(parameter))] = value;
}

float Animator::Get(std::string_view parameter) const {
  return Has(parameter) ? CurrentFigure().values[static_cast<size_t>(controller->FindParameter(parameter))] : 0;
}

void Animator::Play(std::string_view state, float part) {
  if (!IsActive() || !controller) return;
  const int found = controller->FindState(state);
  if (found < 0) return Log::Error("{}: {} has no state \"{}\"", Path(), controller->name, state);
  Figure& ready = CurrentFigure();
  ready.Enter(found, part * controller->states[static_cast<size_t>(found)].length, 0);
  ready.Show();
}

std::string_view Animator::State() const {
  const Machine::State* now = CurrentFigure().Now();
  return now ? now->name : std::string_view();
}

float Animator::StateProgress() const {
  const Machine::State* now = CurrentFigure().Now();
  return now ? static_cast<float>(figure->time / now->length) : 0;
}

float Animator::StateSpeed() const { return CurrentFigure().Speed() * speed; }

void Animator::Describe(Type<Animator>& type) {
  type.Field("controller", &Animator::controller)
      .Field("speed", &Animator::speed)
      .Field("realTime", &Animator::usesRealTime)
      .Action("SetTrigger", &Animator::SetTrigger);
}
REGISTER_TYPE(Animator);

// --- all animators ---------------------------------------------------------------------------------------------------

void Animations::Add(Animator& animator) {
  if (!std::exchange(animator.figure->isListed, true)) animators.emplace_back(animator);
}

void Animations::Step(const Clock& clock) {
  std::vector<Call> due;
  for (size_t i = 0, count = animators.size(); i < count; ++i) {
    Animator* animator = animators[i].get();
    if (!animator || !animator->IsActive()) continue;
    const double seconds = animator->usesRealTime ? clock.realDelta : clock.delta;
    animator->CurrentFigure().Step(seconds * animator->speed, due);
  }
  std::erase_if(animators, [](const Ref<Animator>& animator) {
    if (animator) animator->figure->isListed = animator->IsActive();
    return !animator || !animator->IsActive();
  });
  for (const Call& call : due) call.Run();
}
