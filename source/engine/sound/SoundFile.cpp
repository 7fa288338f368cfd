#include "engine/sound/SoundFile.h"

#include <SDL_audio.h>
#include <SDL_thread.h>
#include <mpg123.h>
#include <vorbis/vorbisfile.h>

#include <algorithm>
#include <array>
#include <cmath>
#include <cstdio>
#include <cstring>
#include <fstream>
#include <tuple>

// An open sound file with a large buffer. Decoders ask for a few bytes at a time, and in a browser each read from the file
// is slow, because it has to wait for the game's main thread.
struct SoundFile::Handle {
  explicit Handle(const std::string& file) : source(std::fopen(file.c_str(), "rb"), std::fclose) {
    if (source) std::setvbuf(source.get(), room.data(), _IOFBF, room.size());
  }
  Handle(const Handle&) = delete;
  virtual ~Handle() = default;
  virtual int64_t Count() = 0;
  virtual void Seek(int64_t frame) = 0;
  virtual int64_t Read(float* frames, int64_t most) = 0;

  int rate = 0;
  size_t channels = 0;
  std::vector<float> part;
  std::vector<char> room = std::vector<char>(1 << 16);  // the buffer of `source`, which needs it until the file is closed
  const std::unique_ptr<std::FILE, int (*)(std::FILE*)> source;
};

struct SoundFile::Ogg : Handle {
  explicit Ogg(const std::string& file) : Handle(file) {
    if (!source || ov_open_callbacks(source.get(), &sound, nullptr, 0, OV_CALLBACKS_NOCLOSE) != 0) return;
    const vorbis_info* info = ov_info(&sound, -1);
    rate = static_cast<int>(info->rate);
    channels = static_cast<size_t>(info->channels);
  }
  ~Ogg() override { ov_clear(&sound); }
  int64_t Count() override { return ov_pcm_total(&sound, -1); }
  void Seek(int64_t frame) override { ov_pcm_seek(&sound, frame); }
  // Skips gaps in the file. Always returns as many channels as the file begins with, even if their number changes later.
  int64_t Read(float* frames, int64_t most) override {
    float** sides = nullptr;
    int ignored = 0;
    long count = OV_HOLE;
    while (count == OV_HOLE) count = ov_read_float(&sound, &sides, static_cast<int>(most), &ignored);
    const auto there = static_cast<size_t>(ov_info(&sound, -1)->channels);
    for (long i = 0; i < count; ++i)
      for (size_t side = 0; side < channels; ++side) *frames++ = sides[std::min(side, there - 1)][i];
    return count;
  }

  OggVorbis_File sound{};
};

// SDL always reads a whole wav at once, and a long one could fill a browser's memory. So SDL gets one part of the samples at
// a time. The file's header is put before each part, so that SDL takes the part for a whole file.
struct SoundFile::Wav : Handle {
  explicit Wav(const std::string& file) : Handle(file) {
    if (!source || !FindSamples()) return;
    Load(0);
    framesOfPart = Loaded();
    if (framesOfPart == 0) return;
    const int64_t last = (size - 1) / bytesOfPart;
    Load(last);
    count = last * framesOfPart + Loaded();
  }
  // Finds the chunk that holds the samples. A wav consists of chunks, each with a name and a size. An earlier chunk, "fmt ",
  // states how large a block of samples is; a block must not be split.
  bool FindSamples() {
    std::ignore = std::fread(wav.data(), 1, MOST, source.get());
    uint32_t length = 0;
    uint16_t block = 0;  // bytes in a block: one sample of each channel, or many samples if compressed
    constexpr int64_t FILE_HEADER = 12, CHUNK_HEADER = 8;  // bytes
    for (begin = FILE_HEADER + CHUNK_HEADER; begin <= MOST; begin += int64_t{length} + length % 2 + CHUNK_HEADER) {
      const std::string_view name(&wav[begin - 8], 4);
      std::memcpy(&length, &wav[begin - 4], sizeof(length));
      if (name == "fmt ") std::memcpy(&block, &wav[begin + 12], sizeof(block));
      if (name != "data") continue;
      fseeko(source.get(), 0, SEEK_END);
      size = std::max<int64_t>(ftello(source.get()) - begin, 0);
      if (length > 0) size = std::min<int64_t>(size, length);  // the length is 0 or too large if the recording was cut off
      bytesOfPart = MOST - MOST % std::max<int64_t>(block, 1);
      return true;
    }
    return false;
  }
  void Load(int64_t number) {
    loaded = number;
    samples.clear();
    const int64_t from = number * bytesOfPart;
    fseeko(source.get(), begin + from, SEEK_SET);
    const auto there = static_cast<uint32_t>(std::fread(&wav[begin], 1, std::min(bytesOfPart, size - from), source.get()));
    std::memcpy(&wav[begin - 4], &there, sizeof(there));
    SDL_AudioSpec format{};
    uint8_t* read = nullptr;
    uint32_t length = 0;
    if (!SDL_LoadWAV_RW(SDL_RWFromConstMem(wav.data(), static_cast<int>(begin + there)), 1, &format, &read, &length)) {
      SDL_TLSCleanup();  // frees the error that SDL keeps for this thread
      return;
    }
    rate = format.freq;
    channels = format.channels;
    const uint32_t bytesOfSample = SDL_AUDIO_BITSIZE(format.format) / 8;
    samples.resize(length / bytesOfSample);  // leaves out the incomplete sample at the end of a damaged file
    SDL_AudioCVT toFloat{};
    SDL_BuildAudioCVT(&toFloat, format.format, 1, rate, AUDIO_F32SYS, 1, rate);
    toFloat.buf = reinterpret_cast<uint8_t*>(samples.data());
    toFloat.len = static_cast<int>(samples.size() * bytesOfSample);
    std::copy_n(read, toFloat.len, toFloat.buf);
    SDL_FreeWAV(read);
    if (toFloat.needed && !samples.empty()) SDL_ConvertAudio(&toFloat);
  }
  int64_t Loaded() const { return channels == 0 ? 0 : static_cast<int64_t>(samples.size() / channels); }
  int64_t Count() override { return count; }
  void Seek(int64_t frame) override { position = frame; }
  int64_t Read(float* frames, int64_t most) override {
    if (position >= count) return 0;
    if (position / framesOfPart != loaded) Load(position / framesOfPart);
    const int64_t from = position % framesOfPart, got = std::clamp<int64_t>(Loaded() - from, 0, most);
    std::copy_n(samples.data() + from * channels, got * channels, frames);
    position += got;
    return got;
  }

  static constexpr int64_t MOST = 1 << 20;  // bytes; limit for the file's header, and for the samples that are read at once
  std::vector<char> wav = std::vector<char>(2 * MOST);
  std::vector<float> samples;
  int64_t begin = 0, size = 0, bytesOfPart = 0, framesOfPart = 0, loaded = 0, count = 0, position = 0;
};

// If an mp3 doesn't state its length, its frames are counted, because an estimate may be far too short.
struct SoundFile::Mp3 : Handle {
  Mp3(const std::string& file, bool isMarked) : Handle(file), sound(mpg123_new(nullptr, nullptr)) {
    mpg123_param(sound, MPG123_ADD_FLAGS, MPG123_QUIET | MPG123_FORCE_FLOAT | MPG123_FORCE_STEREO, 0);
    long found = 0;
    int ignored = 0;
    mpg123_replace_reader_handle(sound, ReadBytes, SeekByte, nullptr);
    if (!source || mpg123_open_handle(sound, source.get()) != MPG123_OK) return;
    if (mpg123_getformat(sound, &found, &ignored, &ignored) != MPG123_OK) return;
    if (!isMarked && !HasFramesInARow()) return;
    // After a damaged part, mpg123 searches the whole rest of the file for more sound. By default it would only search 1 KB.
    mpg123_param(sound, MPG123_RESYNC_LIMIT, -1, 0);
    rate = static_cast<int>(found);
    channels = 2;
    // Makes mpg123 return all samples in one format, even if the format changes within the file.
    mpg123_format_none(sound);
    mpg123_format(sound, found, MPG123_STEREO, MPG123_ENC_FLOAT_32);
  }
  ~Mp3() override { mpg123_delete(sound); }
  // Returns true for an mp3. Other files may contain bytes that look like the beginning of an mp3 frame, but never several
  // frames in a row.
  bool HasFramesInARow() {
    for (int i = 0; i < 10; ++i) {
      mpg123_frameinfo frame{};
      mpg123_info(sound, &frame);
      const off_t end = mpg123_framepos(sound) + frame.framesize;
      if (frame.layer != 3 || mpg123_framebyframe_next(sound) != MPG123_OK || mpg123_framepos(sound) != end) return false;
    }
    return mpg123_seek(sound, 0, SEEK_SET) == 0;
  }
  int64_t Count() override {
    // The encoder's delay, or -1 if the file doesn't state it. A file that states the delay also states its exact length.
    // Any other file is scanned from beginning to end to find its length.
    long delay = -1;
    mpg123_getstate(sound, MPG123_ENC_DELAY, &delay, nullptr);
    if (delay < 0) mpg123_scan(sound);
    return std::max<int64_t>(mpg123_length(sound), 0);
  }
  void Seek(int64_t frame) override { mpg123_seek(sound, frame, SEEK_SET); }
  int64_t Read(float* frames, int64_t most) override {
    size_t bytes = 0;
    mpg123_read(sound, frames, static_cast<size_t>(most) * 2 * sizeof(float), &bytes);
    return static_cast<int64_t>(bytes / (2 * sizeof(float)));
  }

  static ssize_t ReadBytes(void* source, void* to, size_t most) {
    return static_cast<ssize_t>(std::fread(to, 1, most, static_cast<std::FILE*>(source)));
  }
  static off_t SeekByte(void* source, off_t to, int from) {
    auto* const file = static_cast<std::FILE*>(source);
    return fseeko(file, to, from) == 0 ? ftello(file) : -1;
  }

  mpg123_handle* const sound;
};

SoundFile::SoundFile(const std::string& file) {
  std::array<char, 4> start{};
  std::ifstream(file, std::ios::binary).read(start.data(), start.size());
  const std::string_view mark(start.data(), start.size());
  if (mark == "OggS")
    handle = std::make_unique<Ogg>(file);
  else if (mark == "RIFF")
    handle = std::make_unique<Wav>(file);
  else  // probably an mp3, which may begin with anything, for example if it was cut from a stream
    handle = std::make_unique<Mp3>(file, mark.starts_with("ID3") || (mark[0] == '\xff' && (mark[1] & 0xe0) == 0xe0));
  if (handle->rate <= 0) handle = nullptr;
}
SoundFile::~SoundFile() = default;

int SoundFile::Rate() const { return handle->rate; }
int64_t SoundFile::Count() const { return handle->Count(); }

// Begins to decode a little earlier, because each part of an mp3 also depends on the part before it.
void SoundFile::Seek(int64_t frame) {
  constexpr int64_t RUN_UP = 10 * 1152;
  const int64_t from = std::max<int64_t>(frame - RUN_UP, 0);
  handle->Seek(from);
  std::vector<int16_t> before;
  Read(before, frame - from);
}

static int16_t ClampToInt(float value) {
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
      const float* frame = &handle->part[i * channels];
      added[start + i * 2] = ClampToInt(frame[0]);
      added[start + i * 2 + 1] = ClampToInt(frame[channels > 1 ? 1 : 0]);
    }
  }
}
