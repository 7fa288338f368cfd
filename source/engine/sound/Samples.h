#pragma once

#include <cstdint>
#include <memory>
#include <string>

#include "engine/base/Background.h"
#include "engine/sound/AudioClip.h"

// The decoded samples of a clip, in a buffer of OpenAL (stereo, 16 bits) that all voices of the clip share. A long sound has
// no buffer: it is read from its file while it plays.
struct AudioClip::Samples {
  ~Samples();

  void Read(const std::string& file);  // may be called on any thread; the fields below are valid once Read has returned
  void ReadInBackground(const std::string& file);
  void Release();  // frees the buffer; call this before the device is closed

  uint32_t buffer = 0;   // OpenAL's id for the buffer; 0: none, because the sound is empty or long
  std::string longFile;  // the file of a long sound; empty for others
  int rate = 44100;      // samples per second
  int64_t count = 0;     // samples per channel
  std::string error;     // why the file can't be used, for the log

  double length = 0;      // in seconds; 0: unknown. Keeps its value while the sound is read again
  bool isUnread = false;  // true: the file isn't downloaded yet, or must be read again because the device was closed
  bool isLost = false;    // the file's download failed; the next use tries again

  std::shared_ptr<BackgroundTask> reading;
};
