#pragma once

#include <cstdint>

class GunController;

// Plays the shooting mode in test scripts (Rehearsal.h). One finger stays on the screen and drags the water gun.
//
//   aim perfect     from now on, hits each note exactly on the line. Until a note is due, the gun waits in another lane
class AutoAim {
 public:
  static void AddVerbs();

 private:
  void Step();
  static float Target();
  void Draw(const GunController& gun, float x);

  static constexpr int64_t FINGER = 20000;
  static constexpr float NOWHERE = 1e6f;
  float sightAtPress = NOWHERE;  // x of the crosshair when the finger came down, in world units; NOWHERE: the finger is up
};
