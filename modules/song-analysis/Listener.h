#pragma once

extern "C" {
#include <aubio/aubio.h>
}

#include <memory>
#include <vector>

#include "songs/CustomSongData.h"

template <auto Delete>
struct With {
  template <class T>
  void operator()(T* object) const {
    Delete(object);
  }
};

// Takes a sound in, step by step, and notes down what it hears.
class Listener {
 public:
  static constexpr uint32_t STEP = 1024;  // moments

  explicit Listener(uint32_t rate);
  void Hear(fvec_t& sound);  // one step, which it changes

  CustomSongData Heard() const;

 private:
  using Vector = std::unique_ptr<fvec_t, With<del_fvec>>;
  using Filter = std::unique_ptr<aubio_filter_t, With<del_aubio_filter>>;

  static constexpr uint32_t WINDOW = 2048;    // moments
  static constexpr uint32_t PART = STEP / 4;  // where something begins must be known better

  static Filter MakeFilter(bool isHighPass, double frequency, double rate);
  size_t PlaceOf(float frequency) const;
  void HearPart(fvec_t part);
  float FindTone() const;
  CustomSongData::Levels FindLevels() const;
  float HeightAfter(float time) const;
  double TypicalBeat() const;

  const float rate;
  const Filter lowCut, highCut;
  const std::unique_ptr<aubio_onset_t, With<del_aubio_onset>> onset;
  const std::unique_ptr<aubio_tempo_t, With<del_aubio_tempo>> tempo;
  const std::unique_ptr<aubio_pvoc_t, With<del_aubio_pvoc>> vocoder;
  const std::unique_ptr<cvec_t, With<del_cvec>> tones;
  const Vector found;

  std::vector<CustomSongData::Onset> onsets;
  std::vector<double> beats;                   // seconds
  std::vector<float> rises;                    // of each part
  std::vector<float> heights;                  // of each step
  std::vector<CustomSongData::Levels> levels;  // the same
};
