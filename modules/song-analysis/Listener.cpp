#include "Listener.h"

#include <algorithm>
#include <cmath>
#include <complex>
#include <numbers>

using Onset = CustomSongData::Onset;
using Onsets = std::vector<Onset>;
using Levels = CustomSongData::Levels;

// What one hears first is sung, or stands where a singer would: between these.
static constexpr float LOWEST_SUNG = 300, HIGHEST_SUNG = 3000;  // Hz
static constexpr float LOWEST = 60, HIGHEST = 12000;

Listener::Listener(uint32_t soundRate)
    : rate(static_cast<float>(soundRate)),
      lowCut(MakeFilter(true, LOWEST_SUNG, rate)),
      highCut(MakeFilter(false, HIGHEST_SUNG, rate)),
      onset(new_aubio_onset("energy", WINDOW, PART, soundRate)),
      tempo(new_aubio_tempo("default", WINDOW / 2, PART, soundRate)),
      vocoder(new_aubio_pvoc(WINDOW, STEP)),
      tones(new_cvec(WINDOW)),
      found(new_fvec(2)) {
  aubio_onset_set_minioi_s(onset.get(), 0.08f);
  aubio_onset_set_threshold(onset.get(), 0.2f);
  aubio_onset_set_delay(onset.get(), WINDOW * 19 / 20);  // so late are clear beginnings noticed, measured
}

// Of second order, as steep as it can be without a hump.
Listener::Filter Listener::MakeFilter(bool isHighPass, double frequency, double rate) {
  const double angle = 2 * std::numbers::pi * frequency / rate, turn = std::cos(angle);
  const double width = std::sin(angle) / std::numbers::sqrt2, all = 1 + width;
  const double side = (isHighPass ? 1 + turn : 1 - turn) / 2, middle = isHighPass ? -2 * side : 2 * side;
  return Filter(new_aubio_filter_biquad(side / all, middle / all, side / all, -2 * turn / all, (1 - width) / all));
}

void Listener::Hear(fvec_t& sound) {
  aubio_pvoc_do(vocoder.get(), &sound, tones.get());
  heights.push_back(FindTone());
  levels.push_back(FindLevels());
  for (uint32_t from = 0; from < STEP; from += PART) HearPart({.length = PART, .data = sound.data + from});
}

void Listener::HearPart(fvec_t part) {
  aubio_tempo_do(tempo.get(), &part, found.get());
  if (found->data[0] != 0) beats.push_back(aubio_tempo_get_last_s(tempo.get()));

  aubio_filter_do(lowCut.get(), &part);
  aubio_filter_do(highCut.get(), &part);
  aubio_onset_do(onset.get(), &part, found.get());
  rises.push_back(aubio_onset_get_thresholded_descriptor(onset.get()));
  if (found->data[0] == 0) return;
  constexpr ptrdiff_t NOTICED_AFTER = 6;  // parts
  float strength = 0;
  for (auto i = std::max(std::ssize(rises) - NOTICED_AFTER, ptrdiff_t{0}); i < std::ssize(rises); ++i)
    strength = std::max(strength, rises[static_cast<size_t>(i)]);
  onsets.push_back({.time = aubio_onset_get_last_s(onset.get()), .strength = strength});
}

// --- tones -----------------------------------------------------------------------------------------------------------

size_t Listener::PlaceOf(float frequency) const {
  return std::min(static_cast<size_t>(frequency * WINDOW / rate), size_t{WINDOW / 2});
}

// The loudest that could be sung, in octaves.
float Listener::FindTone() const {
  const float* norm = tones->norm;
  const float* loudest = std::max_element(norm + PlaceOf(LOWEST_SUNG), norm + PlaceOf(HIGHEST_SUNG));
  return std::log2(static_cast<float>(loudest - norm) + 0.5f);
}

Levels Listener::FindLevels() const {
  Levels found{};
  const float step = std::pow(HIGHEST / LOWEST, 1.0f / static_cast<float>(found.size()));
  float frequency = LOWEST;
  for (float& level : found) {
    const size_t from = PlaceOf(frequency), to = std::max(PlaceOf(frequency *= step), from + 1);
    for (size_t i = from; i < to; ++i) level = std::max(level, tones->norm[std::min(i, size_t{WINDOW / 2})]);
  }
  return found;
}

// Once the tone has settled.
float Listener::HeightAfter(float time) const {
  const auto step = [&](float seconds) {
    return std::min(static_cast<size_t>((time + seconds) * rate / STEP), heights.size() - 1);
  };
  std::vector<float> heard(heights.begin() + static_cast<ptrdiff_t>(step(0.03f)),
                           heights.begin() + static_cast<ptrdiff_t>(step(0.12f)) + 1);
  const auto middle = heard.begin() + std::ssize(heard) / 2;
  std::ranges::nth_element(heard, middle);
  return *middle;
}

// --- beats -----------------------------------------------------------------------------------------------------------

double Listener::TypicalBeat() const {
  std::vector<double> steps;
  for (size_t i = 1; i < beats.size(); ++i) steps.push_back(beats[i] - beats[i - 1]);
  if (steps.empty()) return 0;
  const auto middle = steps.begin() + std::ssize(steps) / 2;
  std::ranges::nth_element(steps, middle);
  return *middle;
}

// How well all onsets, the clear ones above all, fall on so many parts of a beat. The angle says where the beats are.
static std::complex<double> Fit(const Onsets& onsets, double beat, int parts) {
  std::complex<double> sum = 0;
  for (const Onset& onset : onsets)
    sum += std::polar(std::sqrt(double{onset.strength}), 2 * std::numbers::pi * parts * onset.time / beat);
  return sum;
}

// The beats that are found one by one are up to 2 in 100 too quick, and leap now and then. The onsets of the whole song know
// better.
static double FindBeat(const Onsets& onsets, double roughly) {
  double best = roughly, bestFit = 0;
  for (double beat = roughly * 0.95; beat < roughly * 1.05; beat *= 1.0001) {
    const double fit = std::abs(Fit(onsets, beat, 1)) + std::abs(Fit(onsets, beat, 2)) + std::abs(Fit(onsets, beat, 4));
    if (fit > bestFit) bestFit = fit, best = beat;
  }
  return best;
}

// --- all together ----------------------------------------------------------------------------------------------------

// What falls on half a beat stands out more, and so does what is alone.
static void CompareStrengths(Onsets& onsets, double beat, double firstBeat) {
  constexpr float AROUND = 2, EARLY_OR_LATE = 0.035f;  // seconds
  const Onsets all = onsets;
  for (Onset& onset : onsets) {
    float strongest = 0;
    for (const Onset& other : all)
      if (std::abs(other.time - onset.time) < AROUND) strongest = std::max(strongest, other.strength);
    if (strongest > 0) onset.strength /= strongest;
    const bool isOnBeat = beat > 0 && std::abs(std::remainder(onset.time - firstBeat, beat / 2)) < EARLY_OR_LATE;
    onset.strength *= isOnBeat ? 1 : 0.5f;
  }
}

static void CompareLevels(std::vector<Levels>& levels) {
  Levels most{};
  for (const Levels& each : levels)
    for (size_t i = 0; i < most.size(); ++i) most[i] = std::max(most[i], each[i]);
  for (Levels& each : levels)
    for (size_t i = 0; i < most.size(); ++i) each[i] = most[i] > 0 ? std::sqrt(each[i] / most[i]) : 0;
}

CustomSongData Listener::Heard() const {
  CustomSongData song{.onsets = onsets, .levels = levels, .levelSeconds = STEP / rate};
  CompareLevels(song.levels);
  if (onsets.empty()) return song;
  for (size_t i = 0; i < onsets.size(); ++i) {
    song.onsets[i].height = HeightAfter(onsets[i].time);
    song.onsets[i].length = i + 1 < onsets.size() ? onsets[i + 1].time - onsets[i].time : 0;
  }

  const double beat = TypicalBeat() > 0 ? FindBeat(onsets, TypicalBeat()) : 0;
  const double first = beat > 0 ? std::arg(Fit(onsets, beat, 1)) / (2 * std::numbers::pi) * beat : 0;
  CompareStrengths(song.onsets, beat, first);
  if (beat <= 0) return song;
  const double end = static_cast<double>(heights.size()) * STEP / rate;
  const double begin = first + std::round((onsets.front().time - first) / beat) * beat;  // with the music
  for (double time = begin; time < end; time += beat)  // the song clock wants whole beats a minute
    song.beats.push_back({.time = static_cast<float>(time), .bpm = static_cast<float>(std::round(60 / beat))});
  return song;
}
