#pragma once

#include <string>
#include <vector>

#include "audio/IBeatTickReceiver.h"
#include "engine/draw/Sprite.h"
#include "engine/motion/Animator.h"
#include "engine/scene/SceneObject.h"

// Somebody who sings on the stage. Lanes are 0 to 3; 4 to 7 are a second set of poses that a character may have.
class Character : public Component, public IBeatTickReceiver {
 public:
  Ref<Animator> animator;
  Ref<Sprite> icon, iconDie;  // on the health bar: well, and losing
  std::string tag;            // the notes it sings, besides those of its side
  std::vector<std::string> tags;

  void Sing(int lane);
  void SingLongStart(int lane);
  void SingLongEnd(int lane);
  void MissNote(int lane);
  void Idle(int bpm);
  void Tick(int bpm) override { Idle(bpm); }

  static void Describe(Type<Character>& type);
};
