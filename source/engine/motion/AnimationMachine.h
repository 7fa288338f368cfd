#pragma once

#include <array>
#include <glm/vec4.hpp>
#include <string>
#include <vector>

#include "engine/base/Json.h"
#include "engine/base/Ref.h"
#include "engine/draw/Sprite.h"
#include "engine/motion/Ease.h"

// A state machine of animations, read from NAME.anim.json (content/README.md describes the file). One with a mistake says so
// in the log, a line for each, and has no states: its figures stand still.
//
// Everything in it refers to the rest by number, so that an Animator looks no name up while it runs.
class AnimationMachine : public Referable {
 public:
  static constexpr std::string_view FAMILY = "animation";

  enum class Kind { TRIGGER, NUMBER, SWITCH };
  struct Parameter {
    std::string name;
    Kind kind = Kind::NUMBER;
    float start = 0;
  };

  // One thing that some state moves: a number, a picture or a switch of an object below the animated one.
  enum class Part { X, Y, ROTATION, SCALE_X, SCALE_Y, RED, GREEN, BLUE, ALPHA, SPRITE, ACTIVE };
  struct Channel {
    std::string path;
    Part part = Part::X;
    std::string where;                // the first track that moves it, for the log
    mutable bool isReported = false;  // that a figure lacks it
  };

  struct Key {
    float time = 0;
    glm::vec4 value{0};
    Ref<Sprite> sprite;
    Ease ease = Ease::IN_OUT_QUAD;  // on the way here
    bool steps = false;
  };
  struct Track {
    std::array<int, 4> channels{};
    int count = 1;  // of channels
    std::vector<Key> keys;
  };
  struct TimedCall {
    float time = 0;
    std::string action;
    Json argument;
  };
  struct State {
    std::string name;
    float length = 1;  // seconds at speed 1
    bool loop = false;
    float speed = 1;
    int speedParameter = -1;  // takes the place of `speed`
    std::vector<Track> tracks;
    std::vector<TimedCall> calls;  // by time
  };

  struct Condition {
    enum class Test { IS_SET, IS_NOT_SET, LESS, AT_MOST, EQUAL, UNEQUAL, AT_LEAST, MORE };
    int parameter = 0;
    Test test = Test::IS_SET;
    float value = 0;
    bool Holds(float present) const;
  };
  struct Transition {
    int from = -1;  // anywhere
    int to = 0;     // -1: it stays, and only uses up its triggers
    std::vector<Condition> when;
    float at = -1;  // the part of the state that must have passed
    float fade = 0;
  };

  int FindState(std::string_view name) const;  // -1: there is none
  int FindParameter(std::string_view name) const;

  std::string name;
  std::vector<Parameter> parameters;  // in the order of the file, as all that follows
  std::vector<State> states;
  std::vector<Channel> channels;
  std::vector<Transition> transitions;
  int start = 0;
};
