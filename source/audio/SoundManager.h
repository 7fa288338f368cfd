#pragma once

#include "core/Singleton.h"
#include "engine/sound/AudioSource.h"

// Mutes and unmutes the music, and applies the player's saved choice when the game starts. Also plays a metronome.
class SoundManager : public PersistentSingleton<SoundManager> {
 public:
  Ref<AudioSource> SFX;
  std::string mainMixer = "Music";
  Ref<AudioClip> blip, blop;

  void Sounds(bool on);  // mutes or unmutes the music; the caller saves the choice
  void BitSound();       // plays the next click of the metronome: one blip, then three blops

  void OnWake() override;
  void OnStart() override;
  static void Describe(Type<SoundManager>& type);

 private:
  int bitSoundIndex = 0;
};
