#pragma once

#include "engine/draw/Particles.h"

class BoxBase;

// One of the choir: a lane that keeps its vowel. It opens when its next note is near, and sings with whoever is tried out.
class Shell : public Component {
 public:
  int lane = 0;
  Ref<Sprite> shut, open;
  Ref<Particles> tune;  // flies out of it

  void Sing(const BoxBase& note);

  void OnLateUpdate() override;
  static void Describe(Type<Shell>& type);

 private:
  bool IsNoteNear() const;

  double singsUntil = 0;  // game time
};
