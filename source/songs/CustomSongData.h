#pragma once

#include <array>
#include <span>
#include <vector>

#include "core/GameMode.h"

// The result of analysing a sound file. A player's own song has no chart: its notes are made from this result.
struct CustomSongData {
  struct Onset {         // the beginning of a sound
    float time = 0;      // seconds
    float strength = 0;  // 0 to 1, relative to the onsets nearby; halved if the onset is off the beat
    float length = 0;    // seconds until the next onset
    float height = 0;    // pitch of the loudest tone, in octaves
    int lane = 0;
  };
  struct Beat {
    float time = 0;
    float bpm = 0;
  };
  using Levels = std::array<float, 12>;  // loudness of 12 bands from low to high, each 0 to 1

  float length = 0;  // seconds; 0: the file isn't a sound
  std::vector<Onset> onsets;
  std::vector<Beat> beats;
  std::vector<Levels> levels;
  float levelInterval = 1;  // seconds between two entries of `levels`
};

// Returns the onsets less than `seconds` away from `time`. `onsets` must be sorted by time.
std::span<const CustomSongData::Onset> OnsetsNear(const std::vector<CustomSongData::Onset>& onsets, float time,
                                                  float seconds);

// Chooses the onsets that become notes, and gives each one a lane. Prefers strong onsets, and leaves out those that would be
// too fast to play. High tones go to the right, low ones to the left. Two notes in quick succession are given to different
// hands.
std::vector<CustomSongData::Onset> ChooseNotes(const CustomSongData& analysis, Difficulty difficulty);
