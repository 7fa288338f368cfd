#pragma once

#include <algorithm>
#include <cmath>

#include "engine/base/Numbers.h"
#include "tuning/GameConstants.h"

// Calculates how long a note is on the screen, in world units, and how many short notes it counts as. Used for the notes
// that are hit, and also for a song's total, so that both agree.
namespace NoteLength {

inline constexpr float LEAST_LONG = 2.8f;  // notes of at least this length must be held

inline bool IsLong(float length) { return length >= LEAST_LONG; }

inline float FromSeconds(float seconds, float speed) { return std::max(seconds * speed, GameConstants::BASE_BOX_SIZE); }

// Returns 1 for a short note. A long one counts as several short ones, depending on the length that was held.
inline int InShortNotes(float length, float held) {
  return IsLong(length) ? ClampToInt(std::ceil(held / GameConstants::BASE_BOX_SIZE)) : 1;
}
inline int InShortNotes(float length) { return InShortNotes(length, length); }

}  // namespace NoteLength
