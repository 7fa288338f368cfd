#include "engine/sound/AudioSource.h"

#include <algorithm>

#include "engine/Engine.h"
#include "engine/sound/Sound.h"
#include "engine/sound/Voice.h"

REGISTER_TYPE(AudioSource);

AudioSource::AudioSource() = default;
AudioSource::~AudioSource() = default;

void AudioSource::Describe(Type<AudioSource>& type) {
  type.Field("clip", &AudioSource::clip)
      .Field("volume", &AudioSource::volume)
      .Field("pitch", &AudioSource::pitch)
      .Field("loop", &AudioSource::loop)
      .Field("playsOnEnable", &AudioSource::playsOnEnable)
      .Field("group", &AudioSource::group)
      .Action("Play", &AudioSource::Play)
      .Action("Pause", &AudioSource::Pause)
      .Action("Stop", &AudioSource::Stop);
}

void AudioSource::OnEnable() {
  if (playsOnEnable) Play();
  ApplyFields();
}

void AudioSource::OnDisable() { ApplyFields(); }

void AudioSource::Play() {
  ApplyFields();
  if (isWanted || !clip) return;
  clip->Load();
  isWanted = true;
  endedClip = nullptr;
  ApplyFields();
  engine->sound.AddPlaying(*this);
}

void AudioSource::Pause() {
  isWanted = false;
  ApplyFields();
}

void AudioSource::Stop() {
  voice.reset();
  oneShots.clear();
  position = audibleFrom = 0;
  isWanted = false;
  endedClip = nullptr;
}

void AudioSource::PlayOnce(const AudioClip& sound, float scale) {
  if (sound.Length() <= 0 || !sound.IsReady()) return;
  oneShots.push_back({std::make_unique<Voice>(sound, 0), scale});
  ApplyFields();
  engine->sound.AddPlaying(*this);
}

bool AudioSource::IsPlaying() const {
  const bool hasClip = voice ? voice->Plays(clip.get()) : bool(clip);
  return IsActive() && ((isWanted && hasClip) || !oneShots.empty());
}

double AudioSource::Time() const {
  if (voice) return voice->Plays(clip.get()) ? voice->Position(engine->sound.Latency()) : 0;
  return endedClip && endedClip == clip ? clip->Length() : position;
}

void AudioSource::SetTime(double seconds) {
  audibleFrom = 0;
  MoveTo(std::max(seconds, 0.0));
}

void AudioSource::RewindSilently(double seconds) {
  audibleFrom = std::max(Time(), audibleFrom);
  MoveTo(audibleFrom - seconds);
}

void AudioSource::MoveTo(double seconds) {
  voice.reset();
  position = seconds;
  endedClip = nullptr;
  ApplyFields();
}

// Applies the current values of the public fields to the sounds that are playing.
void AudioSource::ApplyFields() {
  if (voice ? !voice->Plays(clip.get()) : isWanted && !clip) {
    voice.reset();
    position = 0;
    isWanted = false;
  }
  if (voice && voice->IsReleased()) {
    position = voice->Position();
    voice.reset();
  }
  if (isWanted && !voice && IsActive() && position < clip->Length() && clip->IsReady())
    voice = std::make_unique<Voice>(*clip, position);
  const float loudness = volume * engine->sound.GroupVolume(group);
  if (voice) {
    const bool isRewound = audibleFrom > 0 && voice->Position() < audibleFrom;
    voice->Set(isRewound ? 0 : loudness, pitch, loop);
    voice->Run(isWanted && IsActive());
  }
  for (const OneShot& oneShot : oneShots) {
    oneShot.voice->Set(loudness * oneShot.scale, pitch, false);
    oneShot.voice->Run(IsActive());
  }
}

bool AudioSource::NoticeEnds() {
  const bool hasEnded = voice ? voice->HasEnded() : clip && clip->IsReady() && position >= clip->Length();
  if (isWanted && hasEnded) {
    voice.reset();
    position = 0;
    isWanted = false;
    endedClip = clip;
  }
  std::erase_if(oneShots, [](const OneShot& oneShot) { return oneShot.voice->HasEnded(); });
  return isWanted || !oneShots.empty();
}
