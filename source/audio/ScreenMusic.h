#pragma once

#include "audio/BPMTick.h"
#include "engine/sound/AudioClip.h"

// The music of a screen or of a part of it, from the moment when it is shown, and its beat for whatever moves there.
class ScreenMusic : public BPMTick {
 public:
  Ref<AudioClip> music;

  void Play();  // again, after something else was heard

  void OnEnable() override { Play(); }
  void OnUpdate() override;
  static void Describe(Type<ScreenMusic>& type);

 private:
  int beat = -1;  // the latest that was heard
};
