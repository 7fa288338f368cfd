#pragma once

#include <algorithm>
#include <cmath>

#include "engine/base/Numbers.h"
#include "tuning/GameConstants.h"

// How long a note is along its way, in world units, and how much that counts. What a song has in all is reckoned before it
// begins, and what was hit while it runs: both ask here.
namespace NoteLength {

inline constexpr float LEAST_LONG = 2.8f;  // from here on it is held

inline bool IsLong(float length) { return length >= LEAST_LONG; }

inline float Of(float seconds, float speed) { return std::max(seconds * speed, GameConstants::BASE_BOX_SIZE); }

// In units of score: as much of a long one as was held, and one for every short one.
inline int Units(float length, float held) {
  return IsLong(length) ? ToWhole(std::ceil(held / GameConstants::BASE_BOX_SIZE)) : 1;
}
inline int Units(float length) { return Units(length, length); }

}  // namespace NoteLength
