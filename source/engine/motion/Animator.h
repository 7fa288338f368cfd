#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/motion/AnimationMachine.h"
#include "engine/scene/Component.h"

// Runs an animation state machine, the `controller`, which animates this object and others, mostly those below it. Values
// that a new state doesn't animate return to what they were before the controller's first animation. Other code may then
// change them, until a state animates them again.
//
// A hidden animator does nothing. When it is shown again, it restarts with the controller's start state, and its triggers
// are reset. Other parameters keep their values. A new controller also begins with its start state.
class Animator : public Component {
 public:
  static constexpr StartRank START_RANK = StartRank::PUPPET;

  Ref<AnimationMachine> controller;
  float speed = 1;  // 0: the objects hold their pose
  bool usesRealTime = false;

  // Whether the controller has a parameter of this name. If not, Get returns 0, Set does nothing, and SetTrigger logs an
  // error. So call Has() before you set an optional trigger.
  bool Has(std::string_view parameter) const;
  // Sets a trigger until a transition uses it. A hidden animator ignores triggers.
  void SetTrigger(const std::string& trigger);
  void ResetTrigger(const std::string& trigger);
  void Set(std::string_view parameter, float value);  // `value` of a switch is 0 or 1
  float Get(std::string_view parameter) const;

  void Play(std::string_view state, float part = 0);  // enters a state at once; `part` is where to begin, from 0 to 1
  std::string_view State() const;                     // empty: none
  float StateProgress() const;                        // 0 at the start of the state, 1 at its end, and more after that
  float StateSpeed() const;                           // the state's speed, multiplied by the animator's

  void OnEnable() override;
  static void Describe(Type<Animator>& type);

  Animator();
  ~Animator() override;

 private:
  friend class Animations;
  class Figure;
  Figure& CurrentFigure() const;  // creates a Figure if the current controller has none yet

  mutable std::unique_ptr<Figure> figure;
};

// Once a frame, updates all active animators, and then runs the callbacks that their animations have reached.
class Animations {
 public:
  void Step(const Clock& clock);
  void Add(Animator& animator);

 private:
  std::vector<Ref<Animator>> animators;
};
