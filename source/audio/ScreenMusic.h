#pragma once

#include "audio/BPMTick.h"
#include "engine/sound/AudioClip.h"

// Plays music as soon as its object is shown, and raises an event on each beat.
class ScreenMusic : public BPMTick {
 public:
  Ref<AudioClip> music;

  void Play();  // starts `music`, or returns to it after another piece was played

  void OnEnable() override { Play(); }
  void OnUpdate() override;
  static void Describe(Type<ScreenMusic>& type);

 private:
  int beat = -1;
};
