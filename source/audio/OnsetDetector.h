#pragma once

#include <array>
#include <cmath>
#include <complex>
#include <kissfft/kissfft.hh>
#include <vector>

#include "songs/CustomSongData.h"

// Analyses a sound, and returns its onsets, beats and loudness. The sound is analysed in overlapping sections ("windows") of
// about 45 ms. Each window begins one step (an eighth of its length) after the previous one.
class OnsetDetector {
 public:
  explicit OnsetDetector(int rate);

  size_t Step() const { return window / STEPS; }  // length of a step, in samples per channel
  // Analyses the next step of the sound, in stereo. If `sound` is shorter than a step, the rest counts as silence.
  void AddStep(const std::vector<int16_t>& sound);

  CustomSongData Result() const;

 private:
  static constexpr size_t STEPS = 8;       // number of steps in a window (a section of the sound)
  static constexpr size_t STEPS_BACK = 3;  // each step is compared with the sound this many steps earlier
  static constexpr size_t BANDS = 72;      // number of frequency bands: one for each semitone, over six octaves

  size_t BinOf(float frequency) const;
  template <size_t COUNT>
  std::array<float, COUNT> EnergyBetween(float lowest, float highest) const;
  float FindRise();
  void FindTone();
  std::vector<CustomSongData::Onset> FindOnsets() const;

  const float rate;
  const size_t window;  // length of the analysed window, in samples
  const kissfft<float> transform;
  const std::vector<float> shape;
  std::vector<float> sound, energies;  // the samples in the window, and the energy of each of its frequencies
  std::array<std::array<float, BANDS>, STEPS_BACK> before{};
  float loudest = 0;

  // These vectors have one entry for each analysed step.
  std::vector<float> rises;
  std::vector<float> heights, loudness;  // pitch and loudness of the loudest tone in the range of a singing voice
  std::vector<CustomSongData::Levels> levels;
};
