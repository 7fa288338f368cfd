#pragma once

#include <cstdint>
#include <memory>
#include <string>

#include "engine/base/Background.h"
#include "engine/sound/AudioClip.h"

// The sound itself, in the device's memory: two channels of 16 bits. Whoever plays it keeps it alive. Of a long one there is
// only its file; each voice reads that while it plays.
struct AudioClip::Samples {
  ~Samples();

  void Read(const std::string& file);  // on any thread; nobody looks at the fields below before it is done
  void ReadInBackground(const std::string& file);
  void Leave();  // its device goes away

  uint32_t buffer = 0;  // its name in OpenAL; 0: nothing to hear, or a long one
  std::string longFile;
  int rate = 44100;   // moments a second
  int64_t count = 0;  // moments
  std::string error;  // for the log

  double length = 0;      // seconds, once it is known; stays known while it is read again
  bool isUnread = false;  // its file has yet to come, or its device went away
  bool isLost = false;    // its file didn't come; the next use tries it again

  std::shared_ptr<BackgroundWork> reading;
};
