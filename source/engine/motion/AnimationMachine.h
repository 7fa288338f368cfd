#pragma once

#include <array>
#include <glm/vec4.hpp>
#include <string>
#include <vector>

#include "engine/base/Json.h"
#include "engine/base/Ref.h"
#include "engine/draw/Sprite.h"
#include "engine/motion/Ease.h"

// An animation state machine, read from NAME.anim.json (content/README.md describes the format). If the file has mistakes,
// they are logged, and nothing is animated. A missing picture or object is only logged.
//
// States, parameters and channels refer to each other by index, so that an Animator needn't look up names while it runs.
class AnimationMachine : public Referable {
 public:
  static constexpr std::string_view FAMILY = "animation";

  enum class Kind { TRIGGER, NUMBER, SWITCH };
  struct Parameter {
    std::string name;
    Kind kind = Kind::NUMBER;
    float start = 0;
  };

  enum class Part { X, Y, ROTATION, SCALE_X, SCALE_Y, RED, GREEN, BLUE, ALPHA, SPRITE, ACTIVE };
  // One animated property of one object: a number, the object's picture, or whether the object is active.
  struct Channel {
    std::string path;
    Part part = Part::X;
    std::string where;                // name of the first track that uses the channel, for the log
    mutable bool isReported = false;  // whether a missing object or property has already been logged
  };

  struct Key {
    float time = 0;
    glm::vec4 value{0};
    Ref<Sprite> sprite;
    Ease ease = Ease::IN_OUT_QUAD;  // for the movement from the previous key to this one
    bool steps = false;
  };
  struct Track {
    std::array<int, 4> channels{};
    int count = 1;  // number of channels that this track uses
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
    int speedParameter = -1;  // index of the parameter that sets the speed; -1: `speed` is used
    std::vector<Track> tracks;
    std::vector<TimedCall> calls;  // sorted by time
  };

  struct Condition {
    enum class Test { IS_SET, IS_NOT_SET, LESS, AT_MOST, EQUAL, UNEQUAL, AT_LEAST, MORE };
    int parameter = 0;
    Test test = Test::IS_SET;
    float value = 0;
    bool IsMet(float present) const;
  };
  struct Transition {
    int from = -1;  // index of the state that the transition leaves; -1: any state
    int to = 0;     // index of the state that the transition enters; -1: none, only the triggers in `when` are reset
    std::vector<Condition> when;
    float at = -1;  // part of the old state that must have played; 1: its end; 2: twice its length; -1: it doesn't matter
    float fade = 0;
  };

  int FindState(std::string_view name) const;  // returns -1 if there is no such state
  int FindParameter(std::string_view name) const;

  std::string name;
  // These four lists are in the order of the file.
  std::vector<Parameter> parameters;
  std::vector<State> states;
  std::vector<Channel> channels;
  std::vector<Transition> transitions;  // checked in this order, up to the first one that changes the state
  int start = 0;
};
