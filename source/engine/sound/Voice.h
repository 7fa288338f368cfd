#pragma once

#include <cstdint>
#include <memory>

#include "engine/sound/AudioClip.h"

// One playing of a clip: a source of OpenAL.
class Voice {
 public:
  Voice(const AudioClip& clip, double place);  // a place before the clip's beginning is so much silence first
  Voice(const Voice&) = delete;
  ~Voice();

  // Its device goes away, or has run on alone: the place stays the one of the last frame, and another voice may go on there.
  void Leave();
  bool HasLeft() const { return hasLeft; }

  bool Plays(const AudioClip* clip) const { return clip && clip->GetSamples() == samples; }
  void Set(float gain, float pitch, bool loops);
  void Run(bool runs);
  bool HasEnded() const;  // by itself

  // Seconds into the clip: what leaves the game now, or what left it `delay` seconds ago. Below 0 before the clip begins.
  double Place(double delay = 0) const;

 private:
  const std::shared_ptr<AudioClip::Samples> samples;
  uint32_t source = 0;   // 0 when too many play already: such a voice has ended at once
  uint32_t silence = 0;  // a buffer in front of the clip
  double silenceLength = 0;
  float pitch = 1;
  bool isRunning = false;
  bool hasLeft = false;
  mutable double offset = 0;  // the latest that the device told: seconds since the beginning of the silence
};
