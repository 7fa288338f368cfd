#pragma once

#include "core/Singleton.h"
#include "engine/sound/AudioSource.h"

// Switches the mixer's music on and off, as the player last chose, and plays blip, blop, blop, blop, one a call.
class SoundManager : public PersistentSingleton<SoundManager> {
 public:
  Ref<AudioSource> SFX;
  std::string mainMixer = "Music";  // the mixer group of the music
  Ref<AudioClip> blip, blop;

  void Sounds(bool on);  // the player's choice is saved by whoever asks for it
  void BitSound();

  void OnWake() override;
  void OnStart() override;
  static void Describe(Type<SoundManager>& type);

 private:
  int bitSoundIndex = 0;
};
