#pragma once

#include <vector>

// What was heard in a player's own song: where something begins, and where the beats are.
struct CustomSongData {
  struct Onset {
    float time = 0;  // seconds
    float strength = 0;
    float length = 0;
  };
  struct Beat {
    float time = 0;
    float bpm = 0;
  };

  std::vector<Onset> onsets;
  std::vector<Beat> beats;
};
