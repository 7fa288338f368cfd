#pragma once

#include <string>
#include <vector>

#include "engine/draw/Particles.h"
#include "stage/DoTrigger.h"

// The splash on the hit line. Whoever shows it takes it back after `time`.
class TouchEffect : public Component {
 public:
  Ref<Particles> particle;
  std::vector<Color> colorLane;             // by colour id
  std::vector<Ref<DoTrigger>> listTrigger;  // the same
  float time = 1;                           // seconds
  std::string id = "default";               // equal ones share a pool

  void SetEffectDirection(bool upwards);
  void Play(int colorId);

  static void Describe(Type<TouchEffect>& type);
};
