#include "engine/sound/SoundFile.h"

#include <sndfile.h>

#include <algorithm>
#include <cmath>

struct SoundFile::Handle {
  Handle(const Handle&) = delete;
  explicit Handle(const std::string& file) : sound(sf_open(file.c_str(), SFM_READ, &info)) {}
  ~Handle() { sf_close(sound); }

  SF_INFO info{};
  SNDFILE* sound;
  std::vector<float> part;
};

SoundFile::SoundFile(const std::string& file) : handle(std::make_unique<Handle>(file)) {
  if (!handle->sound) handle = nullptr;
}
SoundFile::~SoundFile() = default;

int SoundFile::Rate() const { return handle->info.samplerate; }
int64_t SoundFile::Count() const { return handle->info.frames; }

// A moment of an mp3 also depends on what comes before it.
void SoundFile::Seek(int64_t moment) {
  constexpr int64_t RUN_UP = 10 * 1152;
  const int64_t from = std::max<int64_t>(moment - RUN_UP, 0);
  sf_seek(handle->sound, from, SEEK_SET);
  std::vector<int16_t> before;
  Read(before, moment - from);
}

static int16_t ToWhole(float value) {
  return std::isfinite(value) ? static_cast<int16_t>(std::lrint(std::clamp(value, -1.0f, 1.0f) * 32767)) : int16_t{0};
}

void SoundFile::Read(std::vector<int16_t>& added, int64_t most) {
  constexpr int64_t PART = 16384;
  const auto channels = static_cast<size_t>(handle->info.channels);
  handle->part.resize(PART * channels);
  while (most > 0) {
    const int64_t got = sf_readf_float(handle->sound, handle->part.data(), std::min(PART, most));
    if (got <= 0) return;
    most -= got;
    const size_t start = added.size();
    added.resize(start + static_cast<size_t>(got) * 2);
    for (size_t i = 0; i < static_cast<size_t>(got); ++i) {
      const float* moment = &handle->part[i * channels];
      added[start + i * 2] = ToWhole(moment[0]);
      added[start + i * 2 + 1] = ToWhole(moment[channels > 1 ? 1 : 0]);
    }
  }
}
