#include "engine/sound/SoundFile.h"

#include "SoundFiles.h"
#include "TestGame.h"

namespace {

class SoundFileTest : public TestGame {};

TEST_F(SoundFileTest, AWavIsHeardRightlyWhateverItsSamplesAre) {
  constexpr int COUNT = 30000;
  const auto wave = [](int i, int side) { return std::sin(i * 0.01) * (side == 0 ? 0.8 : 0.4); };
  std::vector<double> samples;
  for (int i = 0; i < COUNT; ++i) samples.insert(samples.end(), {wave(i, 0), wave(i, 1)});
  for (const int kind :
       {SF_FORMAT_PCM_U8, SF_FORMAT_PCM_16, SF_FORMAT_PCM_24, SF_FORMAT_PCM_32, SF_FORMAT_FLOAT, SF_FORMAT_ULAW}) {
    for (const int head : {SF_FORMAT_WAV, SF_FORMAT_WAVEX}) {
      const std::string file = folder / "any.wav";
      SF_INFO info{.frames = 0, .samplerate = 48000, .channels = 2, .format = head | kind, .sections = 0, .seekable = 0};
      SNDFILE* written = sf_open(file.c_str(), SFM_WRITE, &info);
      sf_writef_double(written, samples.data(), COUNT);
      sf_close(written);
      SoundFile sound(file);
      ASSERT_TRUE(sound.IsOpen()) << std::hex << info.format;
      EXPECT_EQ(sound.Rate(), 48000);
      EXPECT_EQ(sound.Count(), COUNT);
      sound.Seek(20000);
      std::vector<int16_t> read;
      sound.Read(read, COUNT);
      ASSERT_EQ(read.size(), 10000 * 2) << std::hex << info.format;
      for (int i = 0; i < 10000; ++i)
        for (int side = 0; side < 2; ++side)
          ASSERT_NEAR(read[static_cast<size_t>(i * 2 + side)] / 32767.0, wave(20000 + i, side), 0.02)
              << std::hex << info.format;
    }
  }
}

}  // namespace
