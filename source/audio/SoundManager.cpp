#include "audio/SoundManager.h"

#include "engine/sound/Sound.h"
#include "state/Setting.h"

REGISTER_TYPE(SoundManager);

void SoundManager::Describe(Type<SoundManager>& type) {
  type.Field("mainMixer", &SoundManager::mainMixer)
      .Field("blip", &SoundManager::blip)
      .Field("blop", &SoundManager::blop)
      .Action("Sounds", &SoundManager::Sounds)
      .Action("BitSound", &SoundManager::BitSound);
}

void SoundManager::OnWake() {
  EnsureSingleInstance();
  SFX = Object().Add<AudioSource>();
}

void SoundManager::OnStart() { Sounds(Setting<int>("Sound", 1) == 1); }

void SoundManager::Sounds(bool on) { engine->sound.SetGroupDecibels(mainMixer, on ? 0 : -80); }

void SoundManager::BitSound() {
  if (const Ref<AudioClip>& clip = bitSoundIndex == 0 ? blip : blop) SFX->PlayOnce(*clip);
  bitSoundIndex = (bitSoundIndex + 1) % 4;
}
