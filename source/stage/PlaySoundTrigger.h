#pragma once

#include <vector>

#include "engine/sound/AudioClip.h"
#include "stage/DoTrigger.h"

// Plays its sounds, all at once.
class PlaySoundTrigger : public DoTrigger {
 public:
  std::vector<Ref<AudioClip>> listAudioClip;

  void Trigger() override;
  static void Describe(Type<PlaySoundTrigger>& type);
};
