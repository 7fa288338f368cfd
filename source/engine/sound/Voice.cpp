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

static constexpr size_t PARTS_AHEAD = 8;  // two seconds of sound, so that it goes on if the game freezes for a moment
// Seconds of a sound that are read before it begins, so that the sound doesn't run out if the game freezes for a moment. A
// longer freeze interrupts all sound anyway (INTERRUPTION in Engine.cpp).
static constexpr double AT_THE_START = 0.5;
// If fewer seconds of sound than this are left to play, the game waits until the next part has been read. Without speakers,
// as in tests, the sound of a whole frame is rendered at once, so more sound must be ready.
static constexpr double URGENT = 0.1, URGENT_WITHOUT_SPEAKERS = 1;

Voice::Voice(const AudioClip& clip, double position) : samples(clip.GetSamples()), offset(std::max(position, 0.0)) {
  engine->sound.voices.insert(this);
  alGenSources(1, &source);
  alSourcei(source, AL_DIRECT_CHANNELS_SOFT, AL_TRUE);
  const auto frame = static_cast<int64_t>(std::llround(std::abs(position) * samples->rate));
  if (position < 0) {
    Add(std::vector<int16_t>(static_cast<size_t>(frame) * 2));
    silenceLength = added;
  }
  if (!samples->longFile.empty()) {
    if (position >= 0) passed = added = static_cast<double>(frame) / samples->rate;
    stream = std::make_unique<Stream>(samples->longFile, position < 0 ? 0 : frame);
  } else if (position < 0) {
    alSourceQueueBuffers(source, 1, &samples->buffer);
  } else {
    alSourcei(source, AL_BUFFER, static_cast<ALint>(samples->buffer));
    alSourcei(source, AL_SAMPLE_OFFSET, static_cast<ALint>(frame));
  }
}

Voice::~Voice() {
  engine->sound.voices.erase(this);
  Release();
}

void Voice::Release() {
  engine->sound.Forget(source);
  alDeleteSources(1, &source);
  alDeleteBuffers(static_cast<ALsizei>(buffers.size()), buffers.data());
  buffers.clear();
  stream = nullptr;
  source = 0;
  isReleased = true;
}

void Voice::Add(const std::vector<int16_t>& part) {
  alGenBuffers(1, &buffers.emplace_back());
  const auto size = static_cast<ALsizei>(part.size() * sizeof(int16_t));
  alBufferData(buffers.back(), AL_FORMAT_STEREO16, part.data(), size, samples->rate);
  alSourceQueueBuffers(source, 1, &buffers.back());
  added += static_cast<double>(part.size() / 2) / samples->rate;
}

bool Voice::Feed() {
  if (!stream) return true;
  ALint played = 0, state = AL_STOPPED;
  alGetSourcei(source, AL_BUFFERS_PROCESSED, &played);
  alGetSourcei(source, AL_SOURCE_STATE, &state);
  if (source == 0 || !engine->sound.HasDevice()) return true;
  for (; played > 0; --played) {
    ALint size = 0;
    alGetBufferi(buffers.front(), AL_SIZE, &size);
    passed += size / 4.0 / samples->rate;
    alSourceUnqueueBuffers(source, 1, &buffers.front());
    alDeleteBuffers(1, &buffers.front());
    buffers.erase(buffers.begin());
  }
  const double needed = engine->sound.RendersToMemory() ? URGENT_WITHOUT_SPEAKERS
                        : state == AL_INITIAL           ? AT_THE_START
                                                        : URGENT;
  while (buffers.size() < PARTS_AHEAD) {
    const std::vector<int16_t> part = stream->Next(state == AL_STOPPED || added - offset < needed * pitch);
    if (part.empty()) break;
    Add(part);
  }
  const bool hasRunDry = state == AL_STOPPED && isRunning && !buffers.empty();
  return !hasRunDry;
}

void Voice::Set(float gain, float newPitch, bool loops) {
  pitch = newPitch;
  repeats = loops && silenceLength == 0;
  alSourcef(source, AL_GAIN, std::max(gain, 0.0f));
  alSourcef(source, AL_PITCH, std::max(pitch, 0.01f));
  alSourcei(source, AL_LOOPING, repeats && !stream);
  if (stream) stream->SetLoops(repeats);
}

void Voice::Run(bool runs) {
  if (std::exchange(isRunning, runs) != runs) engine->sound.SetRunning(source, runs);
}

// Returns true once the sound has played to its end, but not if it stopped because the device disappeared. Also stores the
// position in each frame, because it can't be read any more once the device has disappeared.
bool Voice::HasEnded() {
  offset = Offset();
  ALint state = AL_STOPPED;
  alGetSourcei(source, AL_SOURCE_STATE, &state);
  if (source == 0) return true;
  return state == AL_STOPPED && (!stream || stream->HasEnded()) && engine->sound.HasDevice();
}

double Voice::Offset() const {
  ALdouble given = 0;
  if (source != 0) alGetSourcedSOFT(source, AL_SEC_OFFSET, &given);
  return source != 0 && engine->sound.HasDevice() ? passed + given : offset;
}

double Voice::Position(double delay) const {
  const double position = Offset() - silenceLength - delay * pitch;
  // Whether `position` lies in a repetition of the clip. While a long clip repeats, `position` grows beyond the clip's
  // length. If a clip plays only once, `position` can be exactly at the end, which is no repetition.
  const bool isRepeated = position >= samples->length + (repeats ? 0 : 0.5 / samples->rate);
  return isRepeated ? std::fmod(position, samples->length) : position;
}
