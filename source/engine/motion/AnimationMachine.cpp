#include "engine/motion/AnimationMachine.h"

#include <algorithm>
#include <optional>

#include "engine/Engine.h"
#include "engine/base/Numbers.h"
#include "engine/base/Reader.h"
#include "engine/files/Resources.h"

using Test = AnimationMachine::Condition::Test;

bool AnimationMachine::Condition::IsMet(float present) const {
  switch (test) {
    case Test::IS_SET:
      return present != 0;
    case Test::IS_NOT_SET:
      return present == 0;
    case Test::LESS:
      return present < value;
    case Test::AT_MOST:
      return present <= value;
    case Test::EQUAL:
      return present == value;
    case Test::UNEQUAL:
      return present != value;
    case Test::AT_LEAST:
      return present >= value;
    case Test::MORE:
      return present > value;
  }
  return false;
}

template <class Item>
static int IndexOf(const std::vector<Item>& items, std::string_view name) {
  const auto found = std::ranges::find(items, name, &Item::name);
  return found == items.end() ? -1 : static_cast<int>(found - items.begin());
}

int AnimationMachine::FindState(std::string_view name) const { return IndexOf(states, name); }
int AnimationMachine::FindParameter(std::string_view name) const { return IndexOf(parameters, name); }

// --- the file --------------------------------------------------------------------------------------------------------

namespace {

using Part = AnimationMachine::Part;

struct Property {
  std::string_view name;
  Part first;
  int count;
  const char* expected;
};
const Property PROPERTIES[] = {
    {"position", Part::X, 2, "[x, y]"},
    {"x", Part::X, 1, "a number"},
    {"y", Part::Y, 1, "a number"},
    {"rotation", Part::ROTATION, 1, "degrees"},
    {"scale", Part::SCALE_X, 2, "a number or [x, y]"},
    {"color", Part::RED, 4, "a colour like \"#ffd166\""},
    {"alpha", Part::ALPHA, 1, "a number"},
    {"sprite", Part::SPRITE, 1, "the name of a picture"},
    {"active", Part::ACTIVE, 1, "true or false"},
};

class MachineReader {
 public:
  explicit MachineReader(AnimationMachine& machine) : machine(machine), log(machine.name + ".anim.json") {}

  void Read(const Json& json) {
    if (!json.IsObject()) return ReportExpected("an object with \"states\"", json);
    ReadParameters(json["parameters"]);
    ReadStates(json["states"]);
    ReadStart(json["start"]);
    ReadTransitions(json["transitions"]);
    for (const auto& [key, value] : json.All())
      if (key != "parameters" && key != "states" && key != "start" && key != "transitions") UnknownKey(key);
    if (isBroken) machine.states.clear();
  }

 private:
  void ReportExpected(std::string_view what, const Json& found) {
    log.ReportExpected(what, found);
    isBroken = true;
  }
  void ReportError(const std::string& message) {
    log.ReportError(message);
    isBroken = true;
  }
  void UnknownKey(std::string_view key) { ReportError("there is no key \"" + std::string(key) + "\" here"); }

  void ReadParameters(const Json& json) {
    const Reader::FieldScope inside(log, "parameters");
    if (!json.IsNull() && !json.IsObject()) return ReportExpected("an object", json);
    for (const auto& [name, value] : json.All()) {
      const Reader::FieldScope insideOne(log, name);
      if (value.IsNumber())
        machine.parameters.push_back({name, AnimationMachine::Kind::NUMBER, value.AsFloat()});
      else if (value.IsBool())
        machine.parameters.push_back({name, AnimationMachine::Kind::SWITCH, value.AsFloat()});
      else if (value == Json("trigger"))
        machine.parameters.push_back({name, AnimationMachine::Kind::TRIGGER, 0});
      else
        ReportExpected("\"trigger\", a number, true or false", value);
    }
  }

  void ReadStates(const Json& json) {
    const Reader::FieldScope inside(log, "states");
    if (!json.IsObject() || json.Size() == 0) return ReportExpected("an object with at least one state", json);
    for (const auto& [name, value] : json.All()) {
      const Reader::FieldScope insideOne(log, name);
      AnimationMachine::State& state = machine.states.emplace_back();
      state.name = name;
      if (!value.IsObject()) ReportExpected("an object", value);
      for (const auto& [key, part] : value.All()) ReadState(state, key, part);
    }
  }

  void ReadState(AnimationMachine::State& state, const std::string& key, const Json& json) {
    const Reader::FieldScope inside(log, key);
    if (key == "length") {
      state.length = json.AsFloat();
      if (!json.IsNumber() || state.length <= 0) ReportExpected("more than 0 seconds", json);
    } else if (key == "loop") {
      state.loop = json.AsBool();
      if (!json.IsBool()) ReportExpected("true or false", json);
    } else if (key == "speed") {
      state.speed = json.AsFloat();
      if (json.IsText()) state.speedParameter = machine.FindParameter(json.AsText());
      if (!json.IsNumber() && state.speedParameter < 0) ReportExpected("a number or a parameter", json);
    } else if (key == "tracks") {
      if (!json.IsObject()) ReportExpected("an object with \"path.property\": [[seconds, value], ...]", json);
      for (const auto& [track, keys] : json.All()) ReadTrack(state, track, keys);
    } else if (key == "calls") {
      ReadCalls(state, json);
    } else {
      UnknownKey(key);
    }
  }

  void ReadTrack(AnimationMachine::State& state, const std::string& name, const Json& json) {
    const Reader::FieldScope inside(log, name);
    const size_t dot = name.rfind('.');
    const auto* property = std::ranges::find(PROPERTIES, name.substr(dot + 1), &Property::name);
    if (dot == name.npos || property == std::end(PROPERTIES)) {
      return ReportError(
          "expected a path and, after a point, one of position, x, y, rotation, scale, color, alpha, sprite, active");
    }
    if (!json.IsList() || json.Size() == 0) return ReportExpected("a list of [seconds, value]", json);
    AnimationMachine::Track& track = state.tracks.emplace_back();
    track.count = property->count;
    for (int i = 0; i < track.count; ++i) {
      const auto part = static_cast<Part>(static_cast<int>(property->first) + i);
      track.channels[static_cast<size_t>(i)] = ChannelOf(name.substr(0, dot), part, state.name + ": " + name);
    }
    for (const Json& key : json.Items()) ReadKey(track, *property, key);
  }

  int ChannelOf(const std::string& path, Part part, const std::string& where) {
    auto& channels = machine.channels;
    const auto found =
        std::ranges::find_if(channels, [&](const auto& channel) { return channel.path == path && channel.part == part; });
    if (found != channels.end()) return static_cast<int>(found - channels.begin());
    channels.push_back({path, part, where});
    return static_cast<int>(channels.size()) - 1;
  }

  void ReadKey(AnimationMachine::Track& track, const Property& property, const Json& json) {
    AnimationMachine::Key key;
    key.time = json[size_t{0}].AsFloat();
    if (!json.IsList() || json.Size() < 2 || json.Size() > 3 || !json[size_t{0}].IsNumber())
      return ReportExpected("[seconds, value]", json);
    if (!track.keys.empty() && key.time < track.keys.back().time) return ReportError("the keys must be sorted by time");
    if (!ReadValue(key, property, json[1])) return ReportExpected(property.expected, json[1]);
    key.steps = property.first == Part::SPRITE || property.first == Part::ACTIVE;
    if (json.Size() == 3) ReadEase(key, json[2]);
    track.keys.push_back(std::move(key));
  }

  bool ReadValue(AnimationMachine::Key& key, const Property& property, const Json& json) {
    if (property.first == Part::SPRITE) {
      key.sprite = json.IsText() ? engine->resources.Load<Sprite>(json.AsText()) : nullptr;
      // Only logs a missing picture: the rest of the animation works without it.
      if (json.IsText() && !key.sprite) log.ReportError("there is no picture \"" + json.AsText() + "\"");
      return json.IsText();
    }
    if (property.first == Part::RED) {
      const auto color = json.IsText() ? Color::FromHex(json.AsText()) : std::nullopt;
      if (color) key.value = {color->r, color->g, color->b, color->a};
      return color.has_value();
    }
    if (property.first == Part::ACTIVE) {
      key.value = glm::vec4(json.AsFloat());
      return json.IsBool();
    }
    key.value = glm::vec4(json.AsFloat());
    if (json.IsNumber()) return property.first != Part::X || property.count == 1;
    key.value = {json[size_t{0}].AsFloat(), json[1].AsFloat(), 0, 0};
    return property.count == 2 && json.IsList() && json.Size() == 2 && json[size_t{0}].IsNumber() && json[1].IsNumber();
  }

  void ReadEase(AnimationMachine::Key& key, const Json& json) {
    const std::string ease = json.AsText();
    if (ease == "linear")
      key.ease = Ease::LINEAR;
    else if (ease == "in")
      key.ease = Ease::IN_QUAD;
    else if (ease == "out")
      key.ease = Ease::OUT_QUAD;
    else if (ease == "step")
      key.steps = true;
    else if (ease != "in-out")
      ReportExpected("one of linear, in, out, in-out, step", json);
  }

  void ReadCalls(AnimationMachine::State& state, const Json& json) {
    if (!json.IsList()) return ReportExpected("a list of [seconds, \"Component.Action\", argument]", json);
    for (const Json& call : json.Items()) {
      if (call[size_t{0}].IsNumber() && call[1].IsText() && call.Size() <= 3)
        state.calls.push_back({call[size_t{0}].AsFloat(), call[1].AsText(), call[2]});
      else
        ReportExpected("[seconds, \"Component.Action\", argument]", call);
    }
    std::ranges::stable_sort(state.calls, {}, &AnimationMachine::TimedCall::time);
  }

  void ReadStart(const Json& json) {
    const Reader::FieldScope inside(log, "start");
    if (json.IsNull()) return;
    machine.start = machine.FindState(json.AsText());
    if (machine.start < 0) ReportExpected("the name of a state", json);
  }

  void ReadTransitions(const Json& json) {
    const Reader::FieldScope inside(log, "transitions");
    if (!json.IsNull() && !json.IsList()) return ReportExpected("a list", json);
    for (const Json& item : json.Items()) {
      const std::string number = "number " + std::to_string(&item - &json.Items().front() + 1);
      const Reader::FieldScope insideOne(log, number);
      ReadTransition(item);
    }
  }

  void ReadTransition(const Json& json) {
    AnimationMachine::Transition transition;
    const bool isStaying = !json.Has("to") && json.Has("when");
    transition.to = machine.FindState(json["to"].AsText());
    if (transition.to < 0 && !isStaying) return ReportExpected("the name of a state in \"to\"", json["to"]);
    if (json.Has("from")) {
      transition.from = machine.FindState(json["from"].AsText());
      if (transition.from < 0) return ReportExpected("the name of a state in \"from\"", json["from"]);
    }
    if (!json.Has("when") && !json.Has("at")) return ReportError("expected \"when\" or \"at\"");
    if (json.Has("at")) transition.at = json["at"].AsFloat();
    transition.fade = json["fade"].AsFloat();
    const Json& when = json["when"];
    for (const Json& test : when.IsList() ? when.Items() : Json::List{when})
      if (!test.IsNull()) ReadCondition(transition, test);
    for (const auto& [key, value] : json.All())
      if (key != "from" && key != "to" && key != "when" && key != "at" && key != "fade") UnknownKey(key);
    machine.transitions.push_back(std::move(transition));
  }

  // Reads a condition like "Sing0", "!soaked" or "lives < 1".
  void ReadCondition(AnimationMachine::Transition& transition, const Json& json) {
    static constexpr std::pair<std::string_view, Test> COMPARISONS[] = {
        {"<=", Test::AT_MOST}, {">=", Test::AT_LEAST}, {"==", Test::EQUAL},
        {"!=", Test::UNEQUAL}, {"<", Test::LESS},      {">", Test::MORE},
    };
    std::string text = json.AsText();
    AnimationMachine::Condition condition;
    if (text.starts_with('!')) {
      condition.test = Test::IS_NOT_SET;
      text.erase(0, 1);
    }
    for (const auto& [sign, test] : COMPARISONS) {
      const size_t place = text.find(sign);
      if (place == text.npos) continue;
      const auto value = ParseNumber(text.substr(place + sign.size()));
      if (!value) return ReportExpected("a comparison with a number, like \"lives < 1\"", json);
      condition.test = test;
      condition.value = static_cast<float>(*value);
      text.erase(place);
      break;
    }
    text.erase(text.find_last_not_of(' ') + 1);
    condition.parameter = machine.FindParameter(text);
    if (condition.parameter < 0) return ReportExpected("a parameter in \"when\"", json);
    transition.when.push_back(condition);
  }

  AnimationMachine& machine;
  Reader log;
  bool isBroken = false;
};

std::unique_ptr<Referable> LoadMachine(const std::string& name, Resources& resources) {
  if (!resources.FindFile(name, {".anim.json"})) return nullptr;
  auto machine = std::make_unique<AnimationMachine>();
  machine->name = name;
  if (const auto json = resources.ReadJson(name, ".anim.json")) MachineReader(*machine).Read(*json);
  return machine;
}

const bool IS_REGISTERED = (Resources::RegisterLoader(AnimationMachine::FAMILY, ".anim.json", LoadMachine), true);

}  // namespace
