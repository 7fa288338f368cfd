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
  TakeOverValues();
}

void AudioSource::OnDisable() { TakeOverValues(); }

void AudioSource::Play() {
  TakeOverValues();
  if (isWanted || !clip) return;
  clip->Load();
  isWanted = true;
  endedClip = nullptr;
  TakeOverValues();
  engine->sound.Follow(*this);
}

void AudioSource::Pause() {
  isWanted = false;
  TakeOverValues();
}

void AudioSource::Stop() {
  voice.reset();
  onces.clear();
  place = audibleFrom = 0;
  isWanted = false;
  endedClip = nullptr;
}

void AudioSource::PlayOnce(const AudioClip& sound, float scale) {
  if (sound.Length() <= 0 || !sound.IsReady()) return;
  onces.push_back({std::make_unique<Voice>(sound, 0), scale});
  TakeOverValues();
  engine->sound.Follow(*this);
}

bool AudioSource::IsPlaying() const {
  const bool hasClip = voice ? voice->Plays(clip.get()) : bool(clip);
  return IsActive() && ((isWanted && hasClip) || !onces.empty());
}

double AudioSource::Time() const {
  if (voice) return voice->Plays(clip.get()) ? voice->Place(engine->sound.Delay()) : 0;
  return endedClip && endedClip == clip ? clip->Length() : place;
}

void AudioSource::SetTime(double seconds) {
  audibleFrom = 0;
  MoveTo(std::max(seconds, 0.0));
}

void AudioSource::RunUp(double seconds) {
  audibleFrom = std::max(Time(), audibleFrom);
  MoveTo(audibleFrom - seconds);
}

void AudioSource::MoveTo(double seconds) {
  voice.reset();
  place = seconds;
  endedClip = nullptr;
  TakeOverValues();
}

// Applies the current values of the public fields to the sounds that are playing.
void AudioSource::TakeOverValues() {
  if (voice ? !voice->Plays(clip.get()) : isWanted && !clip) {
    voice.reset();
    place = 0;
    isWanted = false;
  }
  if (voice && voice->HasLeft()) {
    place = voice->Place();
    voice.reset();
  }
  if (isWanted && !voice && IsActive() && place < clip->Length() && clip->IsReady())
    voice = std::make_unique<Voice>(*clip, place);
  const float loudness = volume * engine->sound.GroupVolume(group);
  if (voice) {
    const bool isRunningUp = audibleFrom > 0 && voice->Place() < audibleFrom;
    voice->Set(isRunningUp ? 0 : loudness, pitch, loop);
    voice->Run(isWanted && IsActive());
  }
  for (const Once& once : onces) {
    once.voice->Set(loudness * once.scale, pitch, false);
    once.voice->Run(IsActive());
  }
}

bool AudioSource::NoticeEnds() {
  const bool hasEnded = voice ? voice->HasEnded() : clip && clip->IsReady() && place >= clip->Length();
  if (isWanted && hasEnded) {
    voice.reset();
    place = 0;
    isWanted = false;
    endedClip = clip;
  }
  std::erase_if(onces, [](const Once& once) { return once.voice->HasEnded(); });
  return isWanted || !onces.empty();
}
