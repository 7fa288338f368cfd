#include "stage/PlaySoundTrigger.h"

#include "audio/AudioManager2.h"

void PlaySoundTrigger::Trigger() {
  for (const Ref<AudioClip>& clip : listAudioClip) AudioManager2::Instance()->PlaySFX(clip);
}

void PlaySoundTrigger::Describe(Type<PlaySoundTrigger>& type) {
  type.Base<DoTrigger>().Field("listAudioClip", &PlaySoundTrigger::listAudioClip);
}
REGISTER_TYPE(PlaySoundTrigger);
