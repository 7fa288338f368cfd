#pragma once

#include <cstdint>
#include <memory>

#include "engine/sound/AudioClip.h"
#include "engine/sound/Stream.h"

// One playback of a clip, on a source of OpenAL.
class Voice {
 public:
  Voice(const AudioClip& clip, double position);  // `position` in seconds; below 0: that much silence comes first
  Voice(const Voice&) = delete;
  ~Voice();

  // Frees the voice's source in OpenAL. Called before the device is closed, and also after the game froze: the sound played
  // on meanwhile, so it is ahead of the game. The voice keeps its position from the game's last frame, where a new voice can
  // continue.
  void Release();
  bool IsReleased() const { return isReleased; }

  bool Plays(const AudioClip* clip) const { return clip && clip->GetSamples() == samples; }
  void Set(float gain, float pitch, bool loops);
  void Run(bool runs);
  bool Feed();      // queues the next parts of a long clip; false: the queue was empty, so the sound had stopped
  bool HasEnded();  // true once the clip has played to its end; call once a frame

  // Returns the position in the clip that was played `delay` seconds ago, in seconds. It is negative before the clip begins.
  double Position(double delay = 0) const;

 private:
  void Add(const std::vector<int16_t>& part);
  double Offset() const;  // position in seconds, including the silence before the clip

  const std::shared_ptr<AudioClip::Samples> samples;
  uint32_t source = 0;             // 0 after Release(), or if OpenAL had no free source; this voice then ends at once
  double silenceLength = 0;        // seconds of silence before the clip
  std::vector<uint32_t> buffers;   // queued in OpenAL: the silence before the clip, if any, then the parts of a long clip
  std::unique_ptr<Stream> stream;  // only for a long clip
  double passed = 0, added = 0;    // positions in seconds: where the first of `buffers` begins, and where the last one ends
  float pitch = 1;
  bool isRunning = false, repeats = false;
  bool isReleased = false;
  // The result of Offset() in the last frame. If the game freezes or the sound device disappears, new voices continue from
  // this position. All voices store it at the same moment, so that the new voices are in time with each other.
  double offset = 0;
};
