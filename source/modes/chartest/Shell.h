#pragma once

#include "engine/draw/Particles.h"

class BoxBase;

// A shell that sings along with the singer. Each lane has one. It opens when the next note of its lane comes near.
class Shell : public Component {
 public:
  int lane = 0;
  Ref<Sprite> shut, open;
  Ref<Particles> tune;  // musical notes that fly out of the shell

  void Sing(const BoxBase& note);

  void OnLateUpdate() override;
  static void Describe(Type<Shell>& type);

 private:
  bool IsNoteNear() const;

  double singsUntil = 0;  // game time
};
