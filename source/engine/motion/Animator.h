#pragma once

#include <map>
#include <memory>
#include <string>
#include <vector>

#include "engine/scene/Component.h"

// A state machine of animations, read from NAME.anim.json (content/README.md describes the file).
class AnimationController : public Referable {
 public:
  static constexpr std::string_view FAMILY = "animation";

  enum class Kind { TRIGGER, FLOAT, INT, BOOL };
  struct Parameter {
    std::string name;
    Kind kind;
    float start = 0;
  };
  struct Clip {
    std::string name;  // also the name of its state
    float length = 1;
    bool loop = false;
  };

  AnimationController();
  ~AnimationController() override;

  std::string name;
  std::vector<Parameter> parameters;  // in the order of the file
  std::vector<Clip> clips;            // likewise

  struct Machine;
  std::unique_ptr<Machine> machine;
};

// Moves the objects below it by its controller's states.
class Animator : public Component {
 public:
  Ref<AnimationController> controller;
  float speed = 1;
  bool usesRealTime = false;

  bool Has(const std::string& parameter) const;
  // A trigger stays set until a transition uses it, or Reset. On a hidden object, or one that the controller does not have,
  // nothing happens.
  void SetTrigger(const std::string& trigger);
  void ResetTrigger(const std::string& trigger);
  void SetFloat(const std::string& parameter, float value);
  void SetInt(const std::string& parameter, int value);
  void SetBool(const std::string& parameter, bool value);
  float GetFloat(const std::string& parameter) const;

  void Play(const std::string& state, float part = 0);  // at once, from this part (0 to 1) of it
  const std::string& State() const { return state; }
  float StatePart() const;                                 // 0 to 1, and on above 1 when it has ended or repeats
  float StateLength() const;                               // seconds at the present speed
  void SetController(AnimationController* newController);  // starts it anew

  void OnEnable() override;
  void OnDisable() override;
  static void Describe(Type<Animator>& type);

 private:
  friend class Animations;
  struct Run;
  std::unique_ptr<Run> run;
  std::string state;

 public:
  Animator();
  ~Animator() override;
};

// The engine's side: steps all active animators once a frame, and then their timed calls.
class Animations {
 public:
  void Step(const Clock& clock);
  void Add(Animator& animator);

 private:
  std::vector<Ref<Animator>> animators;
};
