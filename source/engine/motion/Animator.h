#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/motion/AnimationMachine.h"
#include "engine/scene/Component.h"

// Moves the objects below it by the states of its machine. A state holds what it has tracks for; what the one before held
// besides goes back to where the template has it and is then left alone.
//
// A hidden animator does nothing. When it is shown it starts anew, with numbers and switches as they are and no trigger set.
// It also does so as soon as another controller is put into its field.
class Animator : public Component {
 public:
  static constexpr StartRank START_RANK = StartRank::PUPPET;

  Ref<AnimationMachine> controller;
  float speed = 1;  // 0: the figure holds its pose
  bool usesRealTime = false;

  // A parameter that the controller does not have reads as 0 and is otherwise ignored. SetTrigger says so in the log, since
  // data names triggers and may misspell them: whoever sets one that need not be there asks first.
  bool Has(std::string_view parameter) const;
  void SetTrigger(const std::string& trigger);  // stays set until a transition uses it; a hidden animator ignores it
  void ResetTrigger(const std::string& trigger);
  void Set(std::string_view parameter, float value);  // a number; a switch is 0 or 1
  float Get(std::string_view parameter) const;

  void Play(std::string_view state, float part = 0);  // at once, from this part (0 to 1) of it
  std::string_view State() const;                     // empty while there is none
  float StatePart() const;                            // 0 to 1; beyond 1 in the rounds of one that repeats
  float StateSpeed() const;                           // the state's own times this animator's

  void OnEnable() override;
  static void Describe(Type<Animator>& type);

  Animator();
  ~Animator() override;

 private:
  friend class Animations;
  class Figure;
  Figure& Ready() const;  // bound to the present controller

  mutable std::unique_ptr<Figure> figure;
};

// The engine's side: moves all active animators once a frame, and then runs their timed calls.
class Animations {
 public:
  void Step(const Clock& clock);
  void Add(Animator& animator);

 private:
  std::vector<Ref<Animator>> animators;
};
