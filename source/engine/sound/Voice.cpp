#include "engine/sound/Voice.h"

#define AL_ALEXT_PROTOTYPES
#include <AL/al.h>
#include <AL/alext.h>

#include <algorithm>
#include <cmath>
#include <utility>
#include <vector>

#include "engine/Engine.h"
#include "engine/sound/Samples.h"
#include "engine/sound/Sound.h"

Voice::Voice(const AudioClip& clip, double place) : samples(clip.GetSamples()), offset(std::max(place, 0.0)) {
  engine->sound.voices.insert(this);
  alGenSources(1, &source);
  alSourcei(source, AL_DIRECT_CHANNELS_SOFT, AL_TRUE);
  if (place >= 0) {
    alSourcei(source, AL_BUFFER, static_cast<ALint>(samples->buffer));
    alSourcei(source, AL_SAMPLE_OFFSET, static_cast<ALint>(std::lround(place * samples->rate)));
    return;
  }
  const auto count = static_cast<size_t>(std::lround(-place * samples->rate));
  const std::vector<int16_t> nothing(count * 2);
  alGenBuffers(1, &silence);
  alBufferData(silence, AL_FORMAT_STEREO16, nothing.data(), static_cast<ALsizei>(nothing.size() * 2), samples->rate);
  silenceLength = static_cast<double>(count) / samples->rate;
  const ALuint both[] = {silence, samples->buffer};
  alSourceQueueBuffers(source, 2, both);
}

Voice::~Voice() {
  engine->sound.voices.erase(this);
  Leave();
}

void Voice::Leave() {
  engine->sound.Forget(source);
  alDeleteSources(1, &source);
  if (silence != 0) alDeleteBuffers(1, &silence);
  source = silence = 0;
  hasLeft = true;
}

void Voice::Set(float gain, float newPitch, bool loops) {
  pitch = newPitch;
  alSourcef(source, AL_GAIN, std::max(gain, 0.0f));
  alSourcef(source, AL_PITCH, std::max(pitch, 0.01f));
  alSourcei(source, AL_LOOPING, loops && silence == 0);
}

void Voice::Run(bool runs) {
  if (std::exchange(isRunning, runs) != runs) engine->sound.SetRunning(source, runs);
}

// A device that goes away stops all its sounds, and then no longer knows where they were.
bool Voice::HasEnded() const {
  Place();
  ALint state = AL_STOPPED;
  alGetSourcei(source, AL_SOURCE_STATE, &state);
  return state == AL_STOPPED && (source == 0 || engine->sound.HasDevice());
}

double Voice::Place(double delay) const {
  ALdouble given = 0;
  if (source != 0) alGetSourcedSOFT(source, AL_SEC_OFFSET, &given);
  if (source != 0 && engine->sound.HasDevice()) offset = given;
  return offset - silenceLength - delay * pitch;
}
