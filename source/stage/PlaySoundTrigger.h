#pragma once

#include <vector>

#include "engine/sound/AudioClip.h"
#include "stage/DoTrigger.h"

// Plays all its sounds at the same time.
class PlaySoundTrigger : public DoTrigger {
 public:
  std::vector<Ref<AudioClip>> listAudioClip;

  void Trigger() override;
  static void Describe(Type<PlaySoundTrigger>& type);
};
