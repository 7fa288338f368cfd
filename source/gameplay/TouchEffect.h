#pragma once

#include <string>
#include <vector>

#include "engine/draw/Particles.h"
#include "stage/DoTrigger.h"

// The splash that is shown when a note is hit. It lasts `time` seconds, and is then reused.
class TouchEffect : public Component {
 public:
  Ref<Particles> particle;                  // takes the colour of the note; null: the splash has no particles
  std::vector<Color> colorLane;             // colours of the particles, by colour id
  std::vector<Ref<DoTrigger>> listTrigger;  // triggers to fire, by colour id; an id without an entry fires none
  float time = 1;                           // seconds
  std::string id = "default";               // templates with the same id share a pool

  void SetEffectDirection(bool isNoteDownToUp);
  void Play(int colorId);  // the id comes from the chart, so it may be out of range

  static void Describe(Type<TouchEffect>& type);
};
