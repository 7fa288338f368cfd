#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/motion/AnimationMachine.h"
#include "engine/scene/Component.h"

// Animates the objects below it. Its controller, an animation state machine, says how. When the state changes, values that
// the new state doesn't animate go back to what they were before the animation, and other code may change them again.
//
// A hidden animator does nothing. When it is shown again, it restarts with the controller's start state: triggers are reset,
// but numbers and switches keep their values. A new controller also begins with its start state.
class Animator : public Component {
 public:
  static constexpr StartRank START_RANK = StartRank::PUPPET;

  Ref<AnimationMachine> controller;
  float speed = 1;  // 0: the objects hold their pose
  bool usesRealTime = false;

  // Whether the controller has a parameter of this name. Without it, Get returns 0, Set does nothing, and SetTrigger logs an
  // error: call Has() first if a trigger is optional.
  bool Has(std::string_view parameter) const;
  void SetTrigger(const std::string& trigger);  // stays set until a transition uses it; ignored while the animator is hidden
  void ResetTrigger(const std::string& trigger);
  void Set(std::string_view parameter, float value);  // for a switch: 0 or 1
  float Get(std::string_view parameter) const;

  void Play(std::string_view state, float part = 0);  // changes the state at once; `part` is where it begins, 0 to 1
  std::string_view State() const;                     // empty: none
  float StateProgress() const;                        // 0 at the start of the state, 1 at its end, and more after that
  float StateSpeed() const;                           // the speed of the state, multiplied by that of the animator

  void OnEnable() override;
  static void Describe(Type<Animator>& type);

  Animator();
  ~Animator() override;

 private:
  friend class Animations;
  class Figure;
  Figure& CurrentFigure() const;  // returns the Figure for the current controller; makes it when first needed

  mutable std::unique_ptr<Figure> figure;
};

// Updates all active animators once a frame. Then runs the callbacks whose time in an animation has come.
class Animations {
 public:
  void Step(const Clock& clock);
  void Add(Animator& animator);

 private:
  std::vector<Ref<Animator>> animators;
};
