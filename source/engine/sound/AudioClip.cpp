#include "engine/sound/AudioClip.h"

#include <AL/al.h>

#include <algorithm>
#include <cmath>

#include "engine/Engine.h"
#include "engine/base/Log.h"
#include "engine/files/Files.h"
#include "engine/files/Resources.h"
#include "engine/sound/Samples.h"
#include "engine/sound/Sound.h"
#include "engine/sound/SoundFile.h"

static constexpr int64_t LONG = 20;  // seconds; shorter sounds are kept in memory and play at once

// In bytes. Files up to this size are read so quickly that the game can wait for them. `page/browser.js` uses the same
// limit.
static constexpr uintmax_t SMALL = 200'000;

std::unique_ptr<Referable> LoadSound(const std::string& name, Resources& resources) {
  const auto file = resources.FindFile(name, {".ogg", ".wav", ".mp3"});
  if (!file) return nullptr;
  std::unique_ptr<AudioClip> clip(new AudioClip(file->string(), name));
  clip->isSmall = std::filesystem::file_size(*file) <= SMALL;
  if (clip->isSmall) clip->Load();
  // In tests, waits until a small file has been read, so that an error in the file is logged at once.
  if (clip->isSmall && engine->sound.RendersToMemory()) clip->IsReady();
  return clip;
}

static const bool isRegistered = (Resources::RegisterLoader(AudioClip::FAMILY, ".mp3", LoadSound), true);

std::unique_ptr<AudioClip> AudioClip::ReadInBackground(const std::string& file, const std::string& name, double seconds) {
  std::unique_ptr<AudioClip> clip(new AudioClip(file, name));
  clip->givenLength = seconds;
  clip->Load();
  return clip;
}

AudioClip::~AudioClip() = default;

void AudioClip::Load() {
  if (samples && !samples->isLost) return;
  samples = engine->sound.MakeSamples();
  samples->length = givenLength;
  BeginToRead();
}

void AudioClip::BeginToRead() const {
  const DownloadState arrival = Fetch(file);
  samples->isUnread = arrival == DownloadState::LOADING;
  samples->isLost = arrival == DownloadState::FAILED;
  if (samples->isLost) samples->error = "its file can't be downloaded";
  if (arrival == DownloadState::READY) samples->ReadInBackground(file);
}

// Returns false while the file is being downloaded or read. Waits until a small file has been read, because that takes only
// a moment. Without speakers, as in tests, waits for large files too, so that every run is the same.
bool AudioClip::IsReady() const {
  if (!samples) return true;
  if (samples->isUnread) BeginToRead();
  if (samples->isUnread) return false;
  if (samples->reading) {
    if (isSmall || engine->sound.RendersToMemory()) samples->reading->Finish();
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

void AudioClip::Unload() { samples.reset(); }

AudioClip::Samples::~Samples() {
  if (reading) reading->Cancel();
  if (buffer != 0) alDeleteBuffers(1, &buffer);
}

void AudioClip::Samples::ReadInBackground(const std::string& file) {
  count = 0;
  reading = RunInBackground([this, file] { Read(file); });
}

void AudioClip::Samples::Release() {
  if (reading) reading->Finish();
  isUnread = true;
  if (buffer != 0) alDeleteBuffers(1, &buffer);
  buffer = 0;
}

void AudioClip::Samples::Read(const std::string& file) {
  SoundFile sound(file);
  if (!sound.IsOpen()) {
    error = std::filesystem::exists(file) ? "expected an mp3, ogg or wav file" : "there is no such file";
    return;
  }
  rate = sound.Rate();
  std::vector<int16_t> read;
  const int64_t promised = length > 0 ? std::llround(length * rate) : sound.Count();
  const bool isLong = promised >= LONG * rate;
  if (!isLong) read.reserve(static_cast<size_t>(std::max<int64_t>(promised, 0)) * 2);
  sound.Read(read, isLong ? 1 : LONG * rate);
  count = isLong && !read.empty() ? promised : static_cast<int64_t>(read.size() / 2);
  if (count == 0) {
    error = "it contains no sound";
    return;
  }
  if (isLong) {
    longFile = file;
    return;
  }
  alGenBuffers(1, &buffer);
  alBufferData(buffer, AL_FORMAT_STEREO16, read.data(), static_cast<ALsizei>(read.size() * sizeof(int16_t)), rate);
}
