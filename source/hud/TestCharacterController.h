#pragma once

#include "engine/scene/Component.h"

class Character;

// Lets a developer try the poses of the character in the scene: the arrow keys are the lanes, and the number keys 0, 1 and 2
// choose whether a lane is held, sung or missed.
class TestCharacterController : public Component {
 public:
  Ref<Character> character;
  bool isSingMode = false, isMissMode = false;  // neither: notes are held

  void PressLane(int lane);
  void ReleaseLane(int lane);

  void OnWake() override;
  void OnUpdate() override;

 private:
  void ChooseMode(bool sing, bool miss);
};
