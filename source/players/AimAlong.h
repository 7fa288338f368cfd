#pragma once

#include <cstdint>

class GunController;

// Soaks notes in rehearsals, with one finger that stays on the screen and draws the soaker about.
//
//   aim perfect     from now on each note is soaked on the line. Until it is due, the soaker waits in another lane
class AimAlong {
 public:
  static void AddVerbs();

 private:
  void Step();
  static float Target();
  void Draw(const GunController& gun, float x);

  static constexpr int64_t FINGER = 20000;
  static constexpr float NOWHERE = 1e6f;
  float sightAtPress = NOWHERE;  // world units
};
