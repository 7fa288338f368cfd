#include "engine/sound/SoundFile.h"

#include <fstream>

#include "SoundFiles.h"
#include "TestGame.h"

namespace {

class SoundFileTest : public TestGame {
 protected:
  static std::vector<double> Waves(int count) {
    std::vector<double> samples(static_cast<size_t>(count) * 2);
    for (size_t i = 0; i < samples.size(); ++i)
      samples[i] = std::sin(static_cast<double>(i / 2) * 0.01) * (i % 2 ? 0.4 : 0.8);
    return samples;
  }
  void Write(int format, const std::vector<double>& samples) {
    SF_INFO info{.frames = 0, .samplerate = 48000, .channels = 2, .format = format, .sections = 0, .seekable = 0};
    SNDFILE* written = sf_open(file.c_str(), SFM_WRITE, &info);
    sf_write_double(written, samples.data(), static_cast<sf_count_t>(samples.size()));
    sf_close(written);
  }
  void Change(const std::filesystem::path& changed, int place, const std::string& bytes) {
    std::fstream(changed, std::ios::in | std::ios::out | std::ios::binary).seekp(place) << bytes;
  }

  const std::string file = folder / "any.wav";
};

TEST_F(SoundFileTest, WavsOfAllSampleFormatsAreDecoded) {
  constexpr int COUNT = 1'100'000, FROM = 1'040'001;
  const struct {
    int format;
    int together = 1;  // samples in a packed block; silence fills up the last block
  } CASES[] = {{SF_FORMAT_WAV | SF_FORMAT_PCM_U8},         {SF_FORMAT_WAV | SF_FORMAT_PCM_16},
               {SF_FORMAT_WAVEX | SF_FORMAT_PCM_24},       {SF_FORMAT_WAV | SF_FORMAT_PCM_32},
               {SF_FORMAT_WAVEX | SF_FORMAT_FLOAT},        {SF_FORMAT_WAV | SF_FORMAT_ULAW},
               {SF_FORMAT_WAV | SF_FORMAT_MS_ADPCM, 2036}, {SF_FORMAT_WAV | SF_FORMAT_IMA_ADPCM, 2041}};
  const std::vector<double> samples = Waves(COUNT);
  for (const auto& [format, together] : CASES) {
    SCOPED_TRACE(testing::Message() << std::hex << format);
    Write(format, samples);
    std::ofstream(file, std::ios::app) << "LIST" << std::string(4000, 'x');  // data after the sound, like a singer's name
    SoundFile sound(file);
    ASSERT_TRUE(sound.IsOpen());
    EXPECT_EQ(sound.Rate(), 48000);
    EXPECT_EQ(sound.Count(), (COUNT + together - 1) / together * together);
    sound.Seek(FROM);
    std::vector<int16_t> read;
    sound.Read(read, COUNT - FROM);
    ASSERT_EQ(read.size(), (COUNT - FROM) * 2);
    double apart = 0;
    for (size_t i = 0; i < read.size(); ++i) apart = std::max(apart, std::abs(read[i] / 32767.0 - samples[FROM * 2 + i]));
    EXPECT_LT(apart, 0.02);
  }
}

// If a recording was cut off or written into a stream, the length in its header is wrong.
TEST_F(SoundFileTest, TruncatedWavIsReadToItsEnd) {
  constexpr int HEAD = 44, COUNT = 1000;
  Write(SF_FORMAT_WAV | SF_FORMAT_PCM_16, Waves(2 * COUNT));
  std::filesystem::resize_file(file, HEAD + COUNT * 4);
  for (const char length : {'\0', '\xff'}) {
    Change(file, HEAD - 4, std::string(4, length));
    SoundFile sound(file);
    ASSERT_TRUE(sound.IsOpen());
    EXPECT_EQ(sound.Count(), COUNT);
    std::vector<int16_t> read;
    sound.Read(read, 2 * COUNT);
    EXPECT_EQ(read.size(), COUNT * 2);
  }
  std::filesystem::resize_file(file, HEAD - 2);
  EXPECT_EQ(SoundFile(file).Count(), 0);

  Write(SF_FORMAT_WAV | SF_FORMAT_PCM_U8, Waves(1003));
  Change(file, 34, " ");  // 32 bits per sample, so the last sample is incomplete
  EXPECT_EQ(SoundFile(file).Count(), 1003 / 4);
}

TEST_F(SoundFileTest, BrokenWavIsRejected) {
  Write(SF_FORMAT_WAV | SF_FORMAT_PCM_16, Waves(1000));
  const struct {
    int place;
    const char* bytes;
  } CASES[] = {{12, "what"}, {16, "\xff\xff\xff\xff"}, {20, "\x55"}, {22, "\xff\xff"}, {36, "none"}};
  for (const auto& [place, bytes] : CASES) {
    const auto broken = folder / "broken.wav";
    std::filesystem::copy_file(file, broken, std::filesystem::copy_options::overwrite_existing);
    Change(broken, place, bytes);
    EXPECT_FALSE(SoundFile(broken.string()).IsOpen()) << place;
  }
}

TEST_F(SoundFileTest, Mp3IsReadBeyondADamagedPart) {
  const std::filesystem::path song = folder / "song.mp3";
  WriteSound(song, 5, [](double time) { return std::sin(time * 3000) / 2; });
  Change(song, static_cast<int>(std::filesystem::file_size(song) / 3), std::string(4000, '\0'));
  std::vector<int16_t> read;
  SoundFile(song.string()).Read(read, 10 * 44100);
  EXPECT_GT(read.size() / 2, 4 * 44100u);
}

}  // namespace
