#pragma once

#include "engine/base/Enum.h"

enum class BoostType { Health, SpeedDown, SpeedUp, GhostTap, LuckyStar };

template <>
inline constexpr EnumName<BoostType> ENUM_NAMES<BoostType>[] = {{BoostType::Health, "Health"},
                                                                {BoostType::SpeedDown, "SpeedDown"},
                                                                {BoostType::SpeedUp, "SpeedUp"},
                                                                {BoostType::GhostTap, "GhostTap"},
                                                                {BoostType::LuckyStar, "LuckyStar"}};

// The boosts that the player has activated. They last until a song is won, lost or left. Winning the story's first song
// doesn't use them up, because that song can't be lost.
class ActiveBoosts {
 public:
  static inline bool isHealthActive = false;
  static inline bool isSpeedDownActive = false;
  static inline bool isSpeedUpActive = false;
  static inline bool isGhostTapActive = false;   // wrong taps cost nothing
  static inline bool isLuckyStarActive = false;  // makes a lucky star appear when the next song begins, and is then used up

  static bool& Flag(BoostType type);
  static float GetSpeedFactor();
  static float GetHealthFactor();
  static void Reset();
};
