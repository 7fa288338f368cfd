#pragma once

#include <array>
#include <span>
#include <vector>

#include "core/GameMode.h"

// What was heard in a song that nobody wrote notes for.
struct CustomSongData {
  struct Onset {         // something begins
    float time = 0;      // seconds
    float strength = 0;  // how much it stands out from its surroundings: 1 is the strongest there
    float length = 0;
    float height = 0;  // of the tone that one hears first, in octaves
    int lane = 0;
  };
  struct Beat {
    float time = 0;
    float bpm = 0;
  };
  using Levels = std::array<float, 12>;  // how loud it is, from the lowest tones to the highest: 0 to 1

  float length = 0;  // seconds; 0: it is no sound
  std::vector<Onset> onsets;
  std::vector<Beat> beats;
  std::vector<Levels> levels;
  float levelSeconds = 1;  // from one to the next
};

// Those less than so many seconds from this time. They stand in the order of time.
std::span<const CustomSongData::Onset> Around(const std::vector<CustomSongData::Onset>& onsets, float time, float seconds);

// Those that fingers can follow, each with its lane: what stands out most comes first, high is right and low is left. Of two
// in a hurry each hand takes one.
std::vector<CustomSongData::Onset> ChooseNotes(const CustomSongData& heard, Difficulty difficulty);
