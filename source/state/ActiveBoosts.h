#pragma once

#include "engine/base/Enum.h"

enum class BoostType { Health, SpeedDown, SpeedUp, GhostTap, LuckyStar };

template <>
inline constexpr EnumName<BoostType> ENUM_NAMES<BoostType>[] = {{BoostType::Health, "Health"},
                                                                {BoostType::SpeedDown, "SpeedDown"},
                                                                {BoostType::SpeedUp, "SpeedUp"},
                                                                {BoostType::GhostTap, "GhostTap"},
                                                                {BoostType::LuckyStar, "LuckyStar"}};

// What helps the player in the next song that can be lost. It is over when that song has been won or lost, or any
// song has been left.
class ActiveBoosts {
 public:
  static inline bool isHealthActive = false;
  static inline bool isSpeedDownActive = false;
  static inline bool isSpeedUpActive = false;
  static inline bool isGhostTapActive = false;   // wrong taps cost nothing
  static inline bool isLuckyStarActive = false;  // spent as soon as the song begins

  static bool& Flag(BoostType type);
  static float GetSpeedFactor();
  static float GetHealthFactor();
  static void Reset();
};
