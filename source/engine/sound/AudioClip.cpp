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
  if (std::filesystem::file_size(*file) <= SMALL) return AudioClip::Read(file->string(), name);
  return std::unique_ptr<AudioClip>(new AudioClip(file->string(), name));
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

// Without speakers a second lasts as long as the machine wants. So that every rehearsal runs alike, the file is there when
// it is first asked for.
bool AudioClip::IsReady() const {
  if (!samples) return true;
  if (samples->hasLeft) samples->ReadInBackground(file);
  if (samples->reading.valid()) {
    if (engine->sound.IsRendered()) samples->reading.wait();
    if (samples->reading.wait_for(std::chrono::seconds(0)) != std::future_status::ready) return false;
    samples->reading.get();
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
  if (reading.valid()) reading.wait();
  if (buffer != 0) alDeleteBuffers(1, &buffer);
}

void AudioClip::Samples::ReadInBackground(const std::string& file) {
  hasLeft = false;
  count = 0;
  reading = std::async(std::launch::async, &Samples::Read, this, file);
}

void AudioClip::Samples::Leave() {
  isWanted = false;
  if (reading.valid()) reading.wait();
  isWanted = hasLeft = true;
  if (buffer != 0) alDeleteBuffers(1, &buffer);
  buffer = 0;
}

static int16_t ToWhole(float value) {
  return std::isfinite(value) ? static_cast<int16_t>(std::lround(std::clamp(value, -1.0f, 1.0f) * 32767)) : int16_t{0};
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
  while (isWanted && count < MOST_SECONDS * info.samplerate) {
    const int64_t got = sf_readf_float(sound.get(), part.data(), PART);
    if (got <= 0) break;
    for (int64_t i = 0; i < got; ++i) {
      const float* moment = &part[static_cast<size_t>(i * info.channels)];
      read.push_back(ToWhole(moment[0]));
      read.push_back(ToWhole(moment[info.channels > 1 ? 1 : 0]));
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
