#pragma once

#include <algorithm>
#include <cmath>

#include "engine/base/Numbers.h"
#include "tuning/GameConstants.h"

// Calculates the length of a note in world units, and how many short notes a long note counts as. Used both for the notes
// that are hit and for the total of a song, so that the two agree.
namespace NoteLength {

inline constexpr float LEAST_LONG = 2.8f;  // notes of at least this length must be held

inline bool IsLong(float length) { return length >= LEAST_LONG; }

inline float FromSeconds(float seconds, float speed) { return std::max(seconds * speed, GameConstants::BASE_BOX_SIZE); }

// Returns 1 for a short note. A long note counts as several short ones: the longer it was held, the more.
inline int CountAsShortNotes(float length, float held) {
  return IsLong(length) ? ClampToInt(std::ceil(held / GameConstants::BASE_BOX_SIZE)) : 1;
}
inline int CountAsShortNotes(float length) { return CountAsShortNotes(length, length); }

}  // namespace NoteLength
