#pragma once

#include <sndfile.h>

#include <algorithm>
#include <cmath>
#include <filesystem>
#include <functional>
#include <string>
#include <vector>

// Writes a wav, ogg or mp3 file. `wave` returns the sample at a time in seconds; `right` does so for the right channel of a
// stereo sound.
inline void WriteSound(const std::filesystem::path& file, double seconds, const std::function<double(double)>& wave,
                       const std::function<double(double)>& right = {}) {
  constexpr int RATE = 44100;
  const auto format = [&] {
    if (file.extension() == ".mp3") return SF_FORMAT_MPEG | SF_FORMAT_MPEG_LAYER_III;
    return file.extension() == ".ogg" ? SF_FORMAT_OGG | SF_FORMAT_VORBIS : SF_FORMAT_WAV | SF_FORMAT_PCM_16;
  };
  std::filesystem::create_directories(file.parent_path());
  SF_INFO info{};
  info.samplerate = RATE;
  info.channels = right ? 2 : 1;
  info.format = format();
  const auto count = static_cast<size_t>(seconds * RATE);
  std::vector<double> samples;
  for (size_t i = 0; i < count; ++i) {
    samples.push_back(wave(static_cast<double>(i) / RATE));
    if (right) samples.push_back(right(static_cast<double>(i) / RATE));
  }
  SNDFILE* sound = sf_open(file.c_str(), SFM_WRITE, &info);
  int mode = SF_BITRATE_MODE_VARIABLE;  // for mp3
  sf_command(sound, SFC_SET_BITRATE_MODE, &mode, sizeof(mode));
  sf_writef_double(sound, samples.data(), static_cast<sf_count_t>(count));
  sf_close(sound);
}

// Returns all samples of a sound, mixed to mono.
inline std::vector<double> ReadSound(const std::filesystem::path& file) {
  SF_INFO info{};
  SNDFILE* sound = sf_open(file.c_str(), SFM_READ, &info);
  const auto channels = static_cast<size_t>(info.channels);
  std::vector<double> samples(static_cast<size_t>(info.frames) * channels);
  samples.resize(static_cast<size_t>(sf_readf_double(sound, samples.data(), info.frames)) * channels);
  sf_close(sound);
  std::vector<double> mixed(samples.size() / channels);
  for (size_t i = 0; i < samples.size(); ++i) mixed[i / channels] += samples[i] / static_cast<double>(channels);
  return mixed;
}

// Mixes the band and the singers of one of the game's songs into one file, like a song from a player's own collection.
inline void MixSong(const std::string& song, const std::filesystem::path& file, double loudness = 1) {
  const std::filesystem::path music = "content/resources/MusicData";
  const std::vector<double> band = ReadSound(music / (song + "_Inst.mp3"));
  const std::vector<double> voices = ReadSound(music / (song + "_Voices.mp3"));
  WriteSound(file, static_cast<double>(std::min(band.size(), voices.size())) / 44100, [&](double time) {
    const auto moment = static_cast<size_t>(std::lround(time * 44100));
    return (band[moment] + voices[moment]) / 2 * loudness;
  });
}

// Writes a test sound from which the current playback position can be read, at any volume: the left sample divided by the
// right one is the position within the current second.
inline void WriteTimeSignal(const std::filesystem::path& file, double seconds) {
  WriteSound(file, seconds, [](double time) { return time - std::floor(time); }, [](double) { return 1; });
}

// Returns the difference in seconds between `shown`, the playback position that the game reports, and the position that is
// heard at the end of `recorded`. The game must be playing a sound from WriteTimeSignal. This sound repeats every second,
// so a difference of 1.2 seconds is returned as 0.2. Returns 0 during silence.
inline double DifferenceFromSignal(const std::vector<float>& recorded, double shown) {
  const double left = recorded.at(recorded.size() - 2), right = recorded.back();
  const double apart = right == 0 ? 0 : shown - left / right;
  return std::abs(apart - std::round(apart));
}
