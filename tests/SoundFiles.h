#pragma once

#include <sndfile.h>

#include <filesystem>
#include <functional>
#include <vector>

// Writes a sound whose sample at each moment is what `wave` says, in the format that the ending names: wav or mp3.
inline void WriteSound(const std::filesystem::path& file, double seconds, const std::function<double(double)>& wave) {
  constexpr int RATE = 44100;
  std::filesystem::create_directories(file.parent_path());
  SF_INFO info{};
  info.samplerate = RATE;
  info.channels = 1;
  info.format = file.extension() == ".mp3" ? SF_FORMAT_MPEG | SF_FORMAT_MPEG_LAYER_III : SF_FORMAT_WAV | SF_FORMAT_PCM_16;
  std::vector<double> samples(static_cast<size_t>(seconds * RATE));
  for (size_t i = 0; i < samples.size(); ++i) samples[i] = wave(static_cast<double>(i) / RATE);
  SNDFILE* sound = sf_open(file.c_str(), SFM_WRITE, &info);
  sf_writef_double(sound, samples.data(), static_cast<sf_count_t>(samples.size()));
  sf_close(sound);
}

// The louder, the later: each sample that is heard tells its own place.
inline void WriteRamp(const std::filesystem::path& file, double seconds) {
  WriteSound(file, seconds, [=](double time) { return time / seconds; });
}
