#pragma once

#include <string>
#include <vector>

#include "engine/draw/Particles.h"
#include "stage/DoTrigger.h"

// The splash on the hit line. Whoever shows it takes it back after `time`.
class TouchEffect : public Component {
 public:
  Ref<Particles> particle;                  // takes the colour; none: only the trigger is fired
  std::vector<Color> colorLane;             // by colour id, as the next
  std::vector<Ref<DoTrigger>> listTrigger;  // may be shorter
  float time = 1;                           // seconds
  std::string id = "default";               // templates with the same one share a pool

  void SetEffectDirection(bool isNoteDownToUp);
  void Play(int colorId);  // charts say the id, so it may be any number

  static void Describe(Type<TouchEffect>& type);
};
