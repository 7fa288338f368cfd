#pragma once

#include <array>
#include <cmath>
#include <complex>
#include <kissfft/kissfft.hh>
#include <vector>

#include "songs/CustomSongData.h"

// Takes a sound in, step by step, and notes down what it hears.
class SongListener {
 public:
  explicit SongListener(int rate);

  size_t Step() const { return window / STEPS; }  // moments
  void Hear(const std::vector<int16_t>& sound);   // one step of two channels; what it doesn't fill is silence

  CustomSongData Heard() const;

 private:
  static constexpr size_t STEPS = 8;   // in a window
  static constexpr size_t AGO = 3;     // steps: with what was heard then a sound is compared
  static constexpr size_t BANDS = 72;  // a semitone each, over six octaves

  size_t PlaceOf(float frequency) const;
  template <size_t COUNT>
  std::array<float, COUNT> EnergyBetween(float lowest, float highest) const;
  float FindRise();
  void FindTone();
  std::vector<CustomSongData::Onset> FindOnsets() const;

  const float rate;
  const size_t window;  // moments
  const kissfft<float> transform;
  const std::vector<float> shape;
  std::vector<float> sound, energies;  // of the window, and of the tones in it
  std::array<std::array<float, BANDS>, AGO> before{};
  float loudest = 0;

  // Of each step:
  std::vector<float> rises;
  std::vector<float> heights, loudness;  // of the loudest tone that could be sung
  std::vector<CustomSongData::Levels> levels;
};
