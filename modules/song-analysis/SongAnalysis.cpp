#include "audio/SongAnalysis.h"

#include <algorithm>

#include "Listener.h"

static constexpr int LOWEST_RATE = 8000, HIGHEST_RATE = 192000;  // moments a second

// To one channel. What of the step the sound doesn't fill is silence.
static void Mix(const std::vector<int16_t>& sound, fvec_t& mixed) {
  fvec_zeros(&mixed);
  for (size_t i = 0; i < sound.size(); ++i) mixed.data[i / 2] += static_cast<float>(sound[i]) / (2 * 32767);
}

extern "C" void AnalyseSong(SongAnalysis::Work& work) {
  if (work.rate < LOWEST_RATE || work.rate > HIGHEST_RATE) return;
  const auto rate = static_cast<uint32_t>(work.rate);
  const float promised = static_cast<float>(work.count) / static_cast<float>(rate);
  if (promised > work.mostSeconds) {
    work.heard.length = promised;
    return;
  }

  Listener listener(rate);
  std::vector<int16_t> part;
  const std::unique_ptr<fvec_t, With<del_fvec>> mixed(new_fvec(Listener::STEP));
  size_t heard = 0;
  while (work.isWanted &&
         static_cast<float>(heard) <= work.mostSeconds * static_cast<float>(rate)) {  // some promise less than they hold
    part.clear();
    work.read(part, Listener::STEP);
    if (part.empty()) break;
    Mix(part, *mixed);
    listener.Hear(*mixed);
    heard += part.size() / 2;
    work.progress = std::min(static_cast<float>(heard) / static_cast<float>(work.count), 1.0f);
  }
  if (!work.isWanted) return;
  work.heard = listener.Heard();
  work.heard.length = static_cast<float>(heard) / static_cast<float>(rate);
  work.progress = 1;  // also where the file ends too early
}
