#pragma once

#include "engine/scene/Component.h"

class Character;

// Lets a developer try the poses of the character in the scene. Each arrow key stands for a lane. The number keys choose
// what the arrow keys do: 0 holds a long note, 1 sings a short one, 2 misses one.
class TestCharacterController : public Component {
 public:
  Ref<Character> character;
  // What the arrow keys do. isSingMode: sing short notes. isMissMode: miss notes. Both false: hold long notes.
  bool isSingMode = false, isMissMode = false;

  void PressLane(int lane);
  void ReleaseLane(int lane);

  void OnWake() override;
  void OnUpdate() override;

 private:
  void ChooseMode(bool sing, bool miss);
};
