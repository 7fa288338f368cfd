#include "audio/SongAnalysis.h"

#include <sndfile.h>

#include <algorithm>
#include <cmath>

#include "Listener.h"

static constexpr int LOWEST_RATE = 8000, HIGHEST_RATE = 192000;  // moments a second

// To one channel. What of the step the sound doesn't fill is silence, and so is what is no number.
static void Mix(const std::vector<float>& sound, size_t channels, sf_count_t count, fvec_t& mixed) {
  fvec_zeros(&mixed);
  for (size_t i = 0; i < static_cast<size_t>(count); ++i) {
    for (size_t channel = 0; channel < channels; ++channel) mixed.data[i] += sound[i * channels + channel];
    const float sum = mixed.data[i];
    mixed.data[i] = std::isfinite(sum) ? std::clamp(sum / static_cast<float>(channels), -1.0f, 1.0f) : 0;
  }
}

extern "C" void AnalyseSong(SongAnalysis::Work& work) {
  SF_INFO info{};
  const std::unique_ptr<SNDFILE, With<sf_close>> sound(sf_open(work.file.c_str(), SFM_READ, &info));
  if (!sound || info.samplerate < LOWEST_RATE || info.samplerate > HIGHEST_RATE) return;
  const auto rate = static_cast<uint32_t>(info.samplerate);
  const float promised = static_cast<float>(info.frames) / static_cast<float>(rate);
  if (promised > work.mostSeconds) {
    work.heard.length = promised;
    return;
  }

  Listener listener(rate);
  const auto channels = static_cast<size_t>(info.channels);
  std::vector<float> part(Listener::STEP * channels);
  const std::unique_ptr<fvec_t, With<del_fvec>> mixed(new_fvec(Listener::STEP));
  sf_count_t heard = 0;
  while (work.isWanted &&
         static_cast<float>(heard) <= work.mostSeconds * static_cast<float>(rate)) {  // some promise less than they hold
    const sf_count_t count = sf_readf_float(sound.get(), part.data(), Listener::STEP);
    if (count <= 0) break;
    Mix(part, channels, count, *mixed);
    listener.Hear(*mixed);
    heard += count;
    work.progress = std::min(static_cast<float>(heard) / static_cast<float>(info.frames), 1.0f);
  }
  if (!work.isWanted) return;
  work.heard = listener.Heard();
  work.heard.length = static_cast<float>(heard) / static_cast<float>(rate);
  work.progress = 1;  // also where the file ends too early
}
