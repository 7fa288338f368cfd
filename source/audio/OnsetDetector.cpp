#include "audio/OnsetDetector.h"

#include <algorithm>
#include <bit>
#include <numbers>
#include <span>

using Onset = CustomSongData::Onset;
using Onsets = std::vector<Onset>;
using Levels = CustomSongData::Levels;

// The melody is taken from the loudest tone in this range, which is usually a voice.
static constexpr float LOWEST_SUNG = 300, HIGHEST_SUNG = 3000;  // Hz

// Returns a window function that fades in and out, scaled so that a tone of full loudness has an energy of 1.
static std::vector<float> MakeShape(size_t window) {
  std::vector<float> shape(window);
  const auto count = static_cast<float>(window);
  for (size_t i = 0; i < window; ++i)
    shape[i] = (2 - 2 * std::cos(2 * std::numbers::pi_v<float> * static_cast<float>(i) / count)) / count;
  return shape;
}

OnsetDetector::OnsetDetector(int soundRate)
    : rate(static_cast<float>(soundRate)),
      window(std::bit_ceil(static_cast<size_t>(soundRate) / 24)),  // about 45 ms
      transform(window / 2, false),
      shape(MakeShape(window)),
      sound(window),
      energies(window / 2) {}

// Weights of the left and right channels. In many karaoke versions, one channel is the inverse of the other, so with equal
// weights they would cancel out.
static constexpr float SIDES[] = {2 / 3.0f, 1 / 3.0f};

void OnsetDetector::AddStep(const std::vector<int16_t>& added) {
  std::shift_left(sound.begin(), sound.end(), static_cast<ptrdiff_t>(Step()));
  const std::span newest = std::span(sound).last(Step());
  std::ranges::fill(newest, 0);
  for (size_t i = 0; i < added.size(); ++i) newest[i / 2] += static_cast<float>(added[i]) / 32767 * SIDES[i % 2];

  std::vector<float> shaped(window);
  std::ranges::transform(sound, shape, shaped.begin(), std::multiplies());
  std::vector<std::complex<float>> tones(window / 2);
  transform.transform_real(shaped.data(), tones.data());
  std::ranges::transform(tones, energies.begin(), [](const auto& tone) { return std::norm(tone); });

  rises.push_back(FindRise());
  FindTone();
  levels.push_back(EnergyBetween<std::tuple_size_v<Levels>>(60, 12000));
}

size_t OnsetDetector::BinOf(float frequency) const {
  return std::min(static_cast<size_t>(frequency * static_cast<float>(window) / rate), energies.size() - 1);
}

// Returns the energy in each of COUNT frequency bands. Each band spans the same musical interval.
template <size_t COUNT>
std::array<float, COUNT> OnsetDetector::EnergyBetween(float lowest, float highest) const {
  std::array<float, COUNT> found{};
  const float width = std::pow(highest / lowest, 1.0f / COUNT);
  for (float& energy : found) {
    const size_t from = BinOf(lowest), to = std::max(BinOf(lowest *= width), from + 1);
    for (size_t i = from; i < to; ++i) energy += energies[i];
  }
  return found;
}

// --- onsets ----------------------------------------------------------------------------------------------------------

// Compares the sound with that of a moment earlier (STEPS_BACK steps), and returns how much louder it has become: the sum
// over all frequency bands, on a logarithmic scale. A gliding voice moves from one band to the next, so each band is also
// compared with its neighbours.
float OnsetDetector::FindRise() {
  const auto now = EnergyBetween<BANDS>(200, 12800);
  loudest = std::max(loudest, std::ranges::max(now));
  const float silence = loudest * 1e-5f + 1e-12f;  // relative to the loudest sound so far
  auto& old = before[rises.size() % STEPS_BACK];
  float rise = 0;
  for (size_t i = 1; i + 1 < BANDS; ++i) {
    const float most = std::max({old[i - 1], old[i], old[i + 1]});
    if (now[i] > most) rise += std::log((now[i] + silence) / (most + silence));
  }
  old = now;
  return rises.size() < STEPS ? 0 : rise;  // the first values are useless: the window isn't full yet
}

void OnsetDetector::FindTone() {
  const auto first = energies.begin();
  const auto tone = std::max_element(first + static_cast<ptrdiff_t>(BinOf(LOWEST_SUNG)),
                                     first + static_cast<ptrdiff_t>(BinOf(HIGHEST_SUNG)));
  heights.push_back(std::log2(static_cast<float>(tone - first) + 0.5f));
  loudness.push_back(std::sqrt(*tone));
}

// Returns the values from index `first` to `last`, as far as they exist.
static std::span<const float> Part(const std::vector<float>& all, float first, float last) {
  const auto place = [&](float wanted) {
    return static_cast<size_t>(std::clamp(wanted, 0.0f, static_cast<float>(all.size() - 1)));
  };
  return std::span(all).subspan(place(first), place(last) - place(first) + 1);
}

static float Median(std::span<const float> values) {
  std::vector<float> sorted(values.begin(), values.end());
  const auto middle = sorted.begin() + std::ssize(sorted) / 2;
  std::ranges::nth_element(sorted, middle);
  return *middle;
}

// Finds the onsets, the moments at which a sound begins: peaks in `rises` that are clearly higher than the values around
// them. A peak is the highest value within PEAK_RANGE before and after it, and is compared with the median of the values
// within MEDIAN_RANGE. With lower values of LEAST and CLEARLY, more soft strings and choirs are found, but also more false
// onsets.
Onsets OnsetDetector::FindOnsets() const {
  constexpr float PEAK_RANGE = 0.08f, MEDIAN_RANGE = 0.5f;  // seconds
  constexpr float LEAST = 3, CLEARLY = 2;
  const float second = rate / static_cast<float>(Step()), silence = std::ranges::max(loudness) * 0.003f;
  Onsets found;
  for (size_t i = 0; i < rises.size(); ++i) {
    const auto place = static_cast<float>(i);
    const auto near = [&](float seconds) { return Part(rises, place - seconds * second, place + seconds * second); };
    if (rises[i] < LEAST || rises[i] < std::ranges::max(near(PEAK_RANGE))) continue;
    const float rise = rises[i] - LEAST - CLEARLY * Median(near(MEDIAN_RANGE));
    // Reads the loudness from the window that begins at the onset, because the new sound fills the whole of it.
    const float loud = loudness[std::min(i + STEPS / 2, loudness.size() - 1)];
    if (rise <= 0 || loud <= silence) continue;
    found.push_back({.time = std::max(place - STEPS / 2, 0.0f) / second,  // the onset is in the middle of the window
                     .strength = rise * loud,
                     // The pitch is taken shortly after the onset, when it is steady.
                     .height = Median(Part(heights, place + 0.03f * second, place + 0.12f * second))});
  }
  return found;
}

// --- beats -----------------------------------------------------------------------------------------------------------

// Compares the onsets with a regular grid that has `parts` lines in each beat. The absolute value of the result says how
// well they fit, and its angle says where the beats are. Strong onsets count more.
static std::complex<double> Fit(std::span<const Onset> onsets, double beat, int parts) {
  std::complex<double> sum = 0;
  for (const Onset& onset : onsets)
    sum += std::polar(std::sqrt(double{onset.strength}), 2 * std::numbers::pi * parts * onset.time / beat);
  return sum;
}

// Returns the length of a beat, in seconds, that fits the onsets best. Tries lengths from `shortest` to `longest`, each (1 +
// `step`) times the previous one. Half or double the right length would fit nearly as well, so common tempos are preferred.
// The onsets are compared in groups of `together`. In a large group, only the exact length fits all onsets, so `step` must
// be small enough not to miss that length.
static double FindBeat(const Onsets& onsets, size_t together, double shortest, double longest, double step) {
  // Common lengths are preferred with a bell curve. USUAL is its middle: the most common length of a beat, in seconds.
  // OCTAVES is its standard deviation, in doublings of the length.
  constexpr double USUAL = 0.53, OCTAVES = 0.75;
  double best = 0, bestFit = 0;
  for (double beat = shortest; beat < longest; beat *= 1 + step) {
    double fit = 0;
    for (size_t i = 0; i < onsets.size(); i += together) {
      const std::span some = std::span(onsets).subspan(i, std::min(together, onsets.size() - i));
      for (const int parts : {1, 2, 4}) fit += std::abs(Fit(some, beat, parts));
    }
    const double usual = std::exp(-std::pow(std::log2(beat / USUAL) / OCTAVES, 2) / 2);
    if (fit * usual > bestFit) bestFit = fit * usual, best = beat;
  }
  return best;
}

// --- all together ----------------------------------------------------------------------------------------------------

// Divides the strength of each onset by that of the strongest onset nearby. Then halves the strength of onsets that aren't
// on a beat or half beat.
static void NormalizeStrengths(Onsets& onsets, double beat, double firstBeat) {
  // Onsets up to AROUND seconds away count as nearby. Onsets up to EARLY_OR_LATE seconds from a beat or half beat count as
  // on the beat.
  constexpr float AROUND = 2, EARLY_OR_LATE = 0.035f;
  const Onsets all = onsets;
  for (Onset& onset : onsets) {
    onset.strength /= std::ranges::max(OnsetsNear(all, onset.time, AROUND), {}, &Onset::strength).strength;
    const bool isOnBeat = std::abs(std::remainder(onset.time - firstBeat, beat / 2)) < EARLY_OR_LATE;
    onset.strength *= isOnBeat ? 1 : 0.5f;
  }
}

// Scales the levels of each frequency band to a range from 0 to 1, where 1 is the loudest moment of this band.
static void NormalizeLevels(std::vector<Levels>& levels) {
  Levels most{};
  for (const Levels& each : levels)
    for (size_t i = 0; i < most.size(); ++i) most[i] = std::max(most[i], each[i]);
  for (Levels& each : levels)
    for (size_t i = 0; i < most.size(); ++i) each[i] = most[i] > 0 ? std::pow(each[i] / most[i], 0.25f) : 0;
}

CustomSongData OnsetDetector::Result() const {
  CustomSongData song{.levels = levels, .levelInterval = static_cast<float>(Step()) / rate};
  NormalizeLevels(song.levels);
  if (!rises.empty()) song.onsets = FindOnsets();
  Onsets& onsets = song.onsets;
  if (onsets.empty()) return song;
  for (size_t i = 1; i < onsets.size(); ++i) onsets[i - 1].length = onsets[i].time - onsets[i - 1].time;

  const double roughly = FindBeat(onsets, 64, 0.3, 1.1, 0.002);
  const double beat = FindBeat(onsets, onsets.size(), roughly * 0.997, roughly * 1.003, 0.00005);
  const double first = std::arg(Fit(onsets, beat, 1)) / (2 * std::numbers::pi) * beat;
  const double begin = first + std::round((onsets.front().time - first) / beat) * beat;  // the beat nearest the first onset
  const double end = static_cast<double>(rises.size()) * song.levelInterval;
  for (double time = begin; time < end; time += beat)
    // The tempo is rounded, because BPMTick::bpm is a whole number.
    song.beats.push_back({.time = static_cast<float>(time), .bpm = static_cast<float>(std::round(60 / beat))});
  NormalizeStrengths(onsets, beat, first);
  return song;
}
