#include "engine/sound/SoundFile.h"

#include <mpg123.h>
#include <sndfile.h>

#include <algorithm>
#include <cmath>

struct SoundFile::Handle {
  Handle() = default;
  Handle(const Handle&) = delete;
  virtual ~Handle() = default;
  virtual int64_t Count() = 0;
  virtual void Seek(int64_t moment) = 0;
  virtual int64_t Read(float* moments, int64_t most) = 0;

  int rate = 0;
  size_t channels = 0;
  std::vector<float> part;
};

struct SoundFile::Plain : Handle {
  explicit Plain(const std::string& file) : sound(sf_open(file.c_str(), SFM_READ, &info)) {
    rate = info.samplerate;
    channels = static_cast<size_t>(info.channels);
  }
  ~Plain() override { sf_close(sound); }
  int64_t Count() override {
    if (info.frames < SF_COUNT_MAX) return info.frames;
    part.resize(4096 * channels);  // an ogg without its end doesn't tell: it is looked through
    info.frames = 0;
    while (const int64_t got = std::max<int64_t>(Read(part.data(), 4096), 0)) info.frames += got;
    Seek(0);
    return info.frames;
  }
  void Seek(int64_t moment) override { sf_seek(sound, moment, SEEK_SET); }
  int64_t Read(float* moments, int64_t most) override { return sf_readf_float(sound, moments, most); }

  SF_INFO info{};
  SNDFILE* const sound;
};

// Many an mp3 doesn't say how long it is, and an estimate may be half of it: then its frames are counted.
struct SoundFile::Mp3 : Handle {
  explicit Mp3(const std::string& file) : sound(mpg123_new(nullptr, nullptr)) {
    mpg123_param(sound, MPG123_ADD_FLAGS, MPG123_QUIET | MPG123_FORCE_FLOAT | MPG123_FORCE_STEREO, 0);
    long found = 0;
    int ignored = 0;
    if (mpg123_open(sound, file.c_str()) != MPG123_OK) return;
    if (mpg123_getformat(sound, &found, &ignored, &ignored) != MPG123_OK) return;
    rate = static_cast<int>(found);
    channels = 2;
    mpg123_format_none(sound);  // it stays the same even where the file changes it
    mpg123_format(sound, found, MPG123_STEREO, MPG123_ENC_FLOAT_32);
  }
  ~Mp3() override { mpg123_delete(sound); }
  int64_t Count() override {
    long told = -1;  // beside the length
    mpg123_getstate(sound, MPG123_ENC_DELAY, &told, nullptr);
    if (told < 0) mpg123_scan(sound);
    return std::max<int64_t>(mpg123_length(sound), 0);
  }
  void Seek(int64_t moment) override { mpg123_seek(sound, moment, SEEK_SET); }
  int64_t Read(float* moments, int64_t most) override {
    size_t bytes = 0;
    mpg123_read(sound, moments, static_cast<size_t>(most) * 2 * sizeof(float), &bytes);
    return static_cast<int64_t>(bytes / (2 * sizeof(float)));
  }

  mpg123_handle* const sound;
};

SoundFile::SoundFile(const std::string& file) {
  auto plain = std::make_unique<Plain>(file);
  if (!plain->sound) return;
  if ((plain->info.format & SF_FORMAT_TYPEMASK) == SF_FORMAT_MPEG)
    handle = std::make_unique<Mp3>(file);
  else
    handle = std::move(plain);
  if (handle->rate <= 0) handle = nullptr;
}
SoundFile::~SoundFile() = default;

int SoundFile::Rate() const { return handle->rate; }
int64_t SoundFile::Count() const { return handle->Count(); }

// A moment of an mp3 also depends on what comes before it.
void SoundFile::Seek(int64_t moment) {
  constexpr int64_t RUN_UP = 10 * 1152;
  const int64_t from = std::max<int64_t>(moment - RUN_UP, 0);
  handle->Seek(from);
  std::vector<int16_t> before;
  Read(before, moment - from);
}

static int16_t ToWhole(float value) {
  return std::isfinite(value) ? static_cast<int16_t>(std::lrint(std::clamp(value, -1.0f, 1.0f) * 32767)) : int16_t{0};
}

void SoundFile::Read(std::vector<int16_t>& added, int64_t most) {
  constexpr int64_t PART = 16384;
  const size_t channels = handle->channels;
  handle->part.resize(PART * channels);
  while (most > 0) {
    const int64_t got = handle->Read(handle->part.data(), std::min(PART, most));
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
