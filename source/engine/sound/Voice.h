#pragma once

#include <cstdint>
#include <memory>

#include "engine/sound/AudioClip.h"
#include "engine/sound/Stream.h"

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
  bool Feed();      // a long clip is played part by part; false: it had nothing left to play
  bool HasEnded();  // by itself; asked once a frame

  // Seconds into the clip: what leaves the game now, or what left it `delay` seconds ago. Below 0 before the clip begins.
  double Place(double delay = 0) const;

 private:
  void Add(const std::vector<int16_t>& part);
  double Offset() const;  // seconds since the beginning of the silence

  const std::shared_ptr<AudioClip::Samples> samples;
  uint32_t source = 0;             // 0 when too many play already: such a voice has ended at once
  double silenceLength = 0;        // in front of the clip
  std::vector<uint32_t> buffers;   // the device's, with the silence and the parts of a long clip, in their order
  std::unique_ptr<Stream> stream;  // of a long clip
  double passed = 0, added = 0;    // where the first of these buffers begins, and where the last one ends
  float pitch = 1;
  bool isRunning = false, repeats = false;
  bool hasLeft = false;
  double offset = 0;  // at the last frame, and so in the same moment for all voices
};
