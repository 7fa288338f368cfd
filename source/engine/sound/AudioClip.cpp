#include "engine/sound/AudioClip.h"

#include <AL/al.h>
#include <sndfile.h>

#include <algorithm>
#include <cmath>

#include "engine/Engine.h"
#include "engine/base/Log.h"
#include "engine/files/Resources.h"
#include "engine/sound/Samples.h"
#include "engine/sound/Sound.h"

static constexpr int64_t MOST_SECONDS = 20 * 60;  // a longer file would fill a phone's memory

static constexpr uintmax_t SMALL = 200'000;  // bytes

std::unique_ptr<Referable> LoadSound(const std::string& name, Resources& resources) {
  const auto file = resources.FindFile(name, {".ogg", ".wav", ".mp3"});
  if (!file) return nullptr;
  std::unique_ptr<AudioClip> clip(new AudioClip(file->string(), name));
  clip->isSmall = std::filesystem::file_size(*file) <= SMALL;
  if (clip->isSmall) clip->Load();
  if (clip->isSmall && engine->sound.IsRendered()) clip->IsReady();  // a rehearsal hears at once of one that is broken
  return clip;
}

static const bool isRegistered = (Resources::RegisterFamily(AudioClip::FAMILY, ".mp3", LoadSound), true);

std::unique_ptr<AudioClip> AudioClip::Read(const std::string& file, const std::string& name) {
  std::unique_ptr<AudioClip> clip(new AudioClip(file, name));
  clip->samples = engine->sound.MakeSamples();
  clip->samples->Read(file);
  clip->IsReady();
  return clip;
}

std::unique_ptr<AudioClip> AudioClip::ReadInBackground(const std::string& file, const std::string& name) {
  std::unique_ptr<AudioClip> clip(new AudioClip(file, name));
  clip->Load();
  return clip;
}

AudioClip::~AudioClip() {
  if (samples) samples->isWanted = false;
}

void AudioClip::Load() {
  if (samples) samples->isOfEarlierScene = false;
  if (samples) return;
  samples = engine->sound.MakeSamples();
  samples->ReadInBackground(file);
}

// Whoever asks for a small sound wants to hear it now, and never waits long for it. Without speakers a second lasts as long
// as the machine wants; so that every rehearsal runs alike, any file is there when it is first asked for.
bool AudioClip::IsReady() const {
  if (!samples) return true;
  if (samples->hasLeft) samples->ReadInBackground(file);
  if (samples->reading) {
    if (isSmall || engine->sound.IsRendered()) samples->reading->Finish();
    if (!samples->reading->IsDone()) return false;
    samples->reading = nullptr;
  }
  if (!samples->error.empty()) Log::Error("sound \"{}\": {}", name, std::exchange(samples->error, {}));
  samples->length = static_cast<double>(samples->count) / samples->rate;
  return true;
}

double AudioClip::Length() const {
  IsReady();
  return samples ? samples->length : 0;
}

void AudioClip::Unload() {
  if (samples) samples->isWanted = false;
  samples.reset();
}

AudioClip::Samples::~Samples() {
  isWanted = false;
  if (reading) reading->Finish();
  if (buffer != 0) alDeleteBuffers(1, &buffer);
}

void AudioClip::Samples::ReadInBackground(const std::string& file) {
  hasLeft = false;
  count = 0;
  reading = DoInBackground([this, file] { Read(file); });
}

void AudioClip::Samples::Leave() {
  isWanted = false;
  if (reading) reading->Finish();
  isWanted = hasLeft = true;
  if (buffer != 0) alDeleteBuffers(1, &buffer);
  buffer = 0;
}

static int16_t ToWhole(float value) {
  return std::isfinite(value) ? static_cast<int16_t>(std::lrint(std::clamp(value, -1.0f, 1.0f) * 32767)) : int16_t{0};
}

void AudioClip::Samples::Read(const std::string& file) {
  SF_INFO info{};
  const std::unique_ptr<SNDFILE, int (*)(SNDFILE*)> sound(sf_open(file.c_str(), SFM_READ, &info), sf_close);
  if (!sound) {
    error = std::filesystem::exists(file) ? "expected an mp3, ogg or wav file" : "there is no such file";
    return;
  }
  constexpr int64_t PART = 16384;
  std::vector<float> part(static_cast<size_t>(PART * info.channels));
  std::vector<int16_t> read;
  read.reserve(static_cast<size_t>(std::clamp<int64_t>(info.frames, 0, MOST_SECONDS * info.samplerate)) * 2);
  while (isWanted && count < MOST_SECONDS * info.samplerate) {
    const int64_t got = sf_readf_float(sound.get(), part.data(), PART);
    if (got <= 0) break;
    read.resize(static_cast<size_t>(count + got) * 2);
    int16_t* next = &read[static_cast<size_t>(count) * 2];
    for (int64_t i = 0; i < got; ++i) {
      const float* moment = &part[static_cast<size_t>(i * info.channels)];
      *next++ = ToWhole(moment[0]);
      *next++ = ToWhole(moment[info.channels > 1 ? 1 : 0]);
    }
    count += got;
  }
  if (count == 0) {
    error = "there is nothing to hear in it";
    return;
  }
  rate = info.samplerate;
  alGenBuffers(1, &buffer);
  alBufferData(buffer, AL_FORMAT_STEREO16, read.data(), static_cast<ALsizei>(read.size() * sizeof(int16_t)), rate);
}
