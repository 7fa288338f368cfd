#include "audio/PlayOnEnable.h"

#include "audio/AudioManager2.h"
#include "engine/draw/Particles.h"
#include "engine/scene/SceneObject.h"

REGISTER_TYPE(PlayOnEnable);
REGISTER_TYPE(PlaySoundOnEnable);
REGISTER_TYPE(PlaySoundOnDisable);

void PlayOnEnable::Describe(Type<PlayOnEnable>& type) { type.Field("soundFx", &PlayOnEnable::soundFx); }

void PlayOnEnable::OnEnable() {
  if (auto* particles = Object().Get<Particles>()) particles->Play();
  if (!soundFx.empty()) AudioManager2::Instance()->PlaySFX(soundFx);
}

static void PlayAll(const std::vector<Ref<AudioClip>>& clips) {
  for (const Ref<AudioClip>& clip : clips) AudioManager2::Instance()->PlaySFX(clip);
}

void PlaySoundOnEnable::Describe(Type<PlaySoundOnEnable>& type) {
  type.Field("listAudioClip", &PlaySoundOnEnable::listAudioClip);
}
void PlaySoundOnEnable::OnEnable() { PlayAll(listAudioClip); }

void PlaySoundOnDisable::Describe(Type<PlaySoundOnDisable>& type) {
  type.Field("listAudioClip", &PlaySoundOnDisable::listAudioClip);
}
void PlaySoundOnDisable::OnDisable() { PlayAll(listAudioClip); }
