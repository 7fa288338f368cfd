#include "engine/sound/SoundFile.h"

#include <SDL_audio.h>
#include <SDL_thread.h>
#include <mpg123.h>
#include <vorbis/vorbisfile.h>

#include <algorithm>
#include <array>
#include <bit>
#include <cmath>
#include <cstdio>
#include <fstream>
#include <tuple>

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

namespace {

// Decoders ask for a few bytes at a time, and not every system answers at once: in a page each answer waits for the game's
// own thread. There a file reads a thousand bytes at a time, unless somebody gives it the room for more.
class Source {
 public:
  explicit Source(const std::string& name) : file(std::fopen(name.c_str(), "rb"), std::fclose) {
    if (file) std::setvbuf(file.get(), room.data(), _IOFBF, room.size());
  }
  std::FILE* get() const { return file.get(); }
  explicit operator bool() const { return file != nullptr; }

 private:
  std::vector<char> room = std::vector<char>(1 << 16);
  const std::unique_ptr<std::FILE, int (*)(std::FILE*)> file;
};

}  // namespace

struct SoundFile::Ogg : Handle {
  explicit Ogg(const std::string& file) : source(file) {
    if (!source || ov_open_callbacks(source.get(), &sound, nullptr, 0, OV_CALLBACKS_NOCLOSE) != 0) return;
    const vorbis_info* info = ov_info(&sound, -1);
    rate = static_cast<int>(info->rate);
    channels = static_cast<size_t>(info->channels);
  }
  ~Ogg() override { ov_clear(&sound); }
  int64_t Count() override { return ov_pcm_total(&sound, -1); }
  void Seek(int64_t moment) override { ov_pcm_seek(&sound, moment); }
  // A file may have parts with other channels, and gaps.
  int64_t Read(float* moments, int64_t most) override {
    float** sides = nullptr;
    int ignored = 0;
    long count = OV_HOLE;
    while (count == OV_HOLE) count = ov_read_float(&sound, &sides, static_cast<int>(most), &ignored);
    const auto there = static_cast<size_t>(ov_info(&sound, -1)->channels);
    for (long i = 0; i < count; ++i)
      for (size_t side = 0; side < channels; ++side) *moments++ = sides[std::min(side, there - 1)][i];
    return count;
  }

  const Source source;
  OggVorbis_File sound{};
};

// Plain samples, as nearly all have, are read part by part: six minutes of them could fill the memory of a page.
struct SoundFile::Wav : Handle {
  explicit Wav(const std::string& file) : source(file) {
    if (!source || !FindSamples() || !IsPlain()) return;
    count /= format.bytesOfMoment;
    channels = format.channels;
    rate = static_cast<int>(format.rate);
  }
  // They are one part of the file, and what they are like stands in an earlier one.
  bool FindSamples() {
    struct {
      std::array<char, 4> name;
      uint32_t size;
    } head{};
    std::fseek(source.get(), 12, SEEK_SET);
    while (std::fread(&head, sizeof(head), 1, source.get()) == 1) {
      const std::string_view name(head.name.data(), head.name.size());
      begin = ftello(source.get());
      if (name == "data") {
        fseeko(source.get(), 0, SEEK_END);
        count = std::min<int64_t>(head.size, ftello(source.get()) - begin);  // some promise more than there is
        return fseeko(source.get(), begin, SEEK_SET) == 0;
      }
      if (name == "fmt ") std::ignore = std::fread(&format, 1, std::min<size_t>(head.size, sizeof(format)), source.get());
      fseeko(source.get(), begin + head.size + head.size % 2, SEEK_SET);
    }
    return false;
  }
  bool IsPlain() {
    const int kind = format.kind == EXTENDED ? format.extendedKind : format.kind;
    isFloat = kind == FLOAT;
    const bool hasChannels = format.channels >= 1 && format.channels <= 8;
    if (!hasChannels || format.bits == 0 || format.bytesOfMoment != format.channels * format.bits / 8) return false;
    return isFloat ? format.bits == 32 : kind == WHOLE && format.bits % 8 == 0 && format.bits <= 32;
  }
  int64_t Count() override { return count; }
  void Seek(int64_t moment) override {
    place = std::clamp<int64_t>(moment, 0, count);
    fseeko(source.get(), static_cast<off_t>(begin + place * format.bytesOfMoment), SEEK_SET);
  }
  int64_t Read(float* moments, int64_t most) override {
    bytes.resize(static_cast<size_t>(std::min(most, count - place)) * format.bytesOfMoment);
    const size_t got = std::fread(bytes.data(), 1, bytes.size(), source.get()) / format.bytesOfMoment;
    const size_t size = format.bits / 8;
    for (size_t i = 0; i < got * channels; ++i) moments[i] = Sample(&bytes[i * size], size);
    place += static_cast<int64_t>(got);
    return static_cast<int64_t>(got);
  }
  // However many bytes it has, they are the highest ones of a whole number.
  float Sample(const uint8_t* from, size_t size) const {
    uint32_t value = 0;
    for (size_t i = 0; i < size; ++i) value = value >> 8 | static_cast<uint32_t>(from[i]) << 24;
    if (isFloat) return std::bit_cast<float>(value);
    if (size == 1) value ^= 0x80000000;  // these alone have their middle at 128
    return static_cast<float>(static_cast<int32_t>(value)) * 0x1p-31f;
  }

  enum Kind { WHOLE = 1, FLOAT = 3, EXTENDED = 0xfffe };
  struct {
    uint16_t kind, channels;
    uint32_t rate, bytesASecond;
    uint16_t bytesOfMoment, bits, extension, usedBits;
    uint32_t speakers;
    uint16_t extendedKind;
  } format{};
  const Source source;
  int64_t begin = 0, count = 0, place = 0;
  bool isFloat = false;
  std::vector<uint8_t> bytes;
};

// The packed ones of old recorders. All of it is in memory.
struct SoundFile::PackedWav : Handle {
  explicit PackedWav(const std::string& file) {
    if (!SDL_LoadWAV(file.c_str(), &format, &data, &size)) {
      SDL_TLSCleanup();  // SDL keeps the latest error of each thread
      return;
    }
    rate = format.freq;
    channels = format.channels;
    SDL_BuildAudioCVT(&toFloat, format.format, format.channels, rate, AUDIO_F32SYS, format.channels, rate);
  }
  ~PackedWav() override { SDL_FreeWAV(data); }
  int64_t Count() override { return size / BytesOfMoment(); }
  void Seek(int64_t moment) override { place = std::clamp<int64_t>(moment, 0, Count()); }
  int64_t Read(float* moments, int64_t most) override {
    const int64_t count = std::min(most, Count() - place);
    const auto bytes = static_cast<size_t>(count * BytesOfMoment());
    std::copy_n(data + place * BytesOfMoment(), bytes, reinterpret_cast<uint8_t*>(moments));
    toFloat.buf = reinterpret_cast<uint8_t*>(moments);
    toFloat.len = static_cast<int>(bytes);
    if (toFloat.needed) SDL_ConvertAudio(&toFloat);
    place += count;
    return count;
  }
  int64_t BytesOfMoment() const { return SDL_AUDIO_BITSIZE(format.format) / 8 * format.channels; }

  SDL_AudioSpec format{};
  SDL_AudioCVT toFloat{};
  uint8_t* data = nullptr;
  uint32_t size = 0;
  int64_t place = 0;
};

// Many an mp3 doesn't say how long it is, and an estimate may be half of it: then its frames are counted.
struct SoundFile::Mp3 : Handle {
  Mp3(const std::string& file, bool isMarked) : source(file), sound(mpg123_new(nullptr, nullptr)) {
    mpg123_param(sound, MPG123_ADD_FLAGS, MPG123_QUIET | MPG123_FORCE_FLOAT | MPG123_FORCE_STEREO, 0);
    long found = 0;
    int ignored = 0;
    mpg123_replace_reader_handle(sound, ReadBytes, SeekByte, nullptr);
    if (!source || mpg123_open_handle(sound, source.get()) != MPG123_OK) return;
    if (mpg123_getformat(sound, &found, &ignored, &ignored) != MPG123_OK) return;
    if (!isMarked && !HasFramesInARow()) return;
    rate = static_cast<int>(found);
    channels = 2;
    mpg123_format_none(sound);  // it stays the same even where the file changes it
    mpg123_format(sound, found, MPG123_STEREO, MPG123_ENC_FLOAT_32);
  }
  ~Mp3() override { mpg123_delete(sound); }
  // Pictures and other sounds have places that look like the beginning of a frame, but never one after the other.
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
    long told = -1;  // the encoder's delay: a file that has it also says exactly how long it is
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

  static ssize_t ReadBytes(void* source, void* to, size_t most) {
    return static_cast<ssize_t>(std::fread(to, 1, most, static_cast<std::FILE*>(source)));
  }
  static off_t SeekByte(void* source, off_t to, int from) {
    auto* const file = static_cast<std::FILE*>(source);
    return fseeko(file, to, from) == 0 ? ftello(file) : -1;
  }

  const Source source;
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
  else  // some mp3s were cut from a stream, or have something else in front
    handle = std::make_unique<Mp3>(file, mark.starts_with("ID3") || (mark[0] == '\xff' && (mark[1] & 0xe0) == 0xe0));
  if (mark == "RIFF" && handle->rate <= 0) handle = std::make_unique<PackedWav>(file);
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
