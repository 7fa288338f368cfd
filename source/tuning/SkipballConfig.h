#pragma once

#include <array>

#include "engine/base/Color.h"

// Numbers that tune the mode with the hopping ball, in world units and seconds.
struct SkipballConfig {
  static constexpr float DEFAULT_SENSITIVITY = 2.7f;  // how far the ball moves, relative to the finger
  static constexpr float BASE_SPEED = 15;

  // The largest distance from a platform's middle for each rating.
  static constexpr float PERFECT_DISTANCE = 0.6f, GOOD_DISTANCE = 0.8f, COOL_DISTANCE = 1.2f;
  static constexpr int SCORE_BAD = 1, SCORE_COOL = 2, SCORE_GOOD = 3, SCORE_PERFECT = 4;

  static constexpr float MIN_NOTE_GAP = 0.15f;  // seconds; a note that follows a platform more closely gets no platform
  static constexpr float MOVING_MIN_GAP_AFTER = 0.5f, MOVING_MIN_GAP_BEFORE = 0.5f;
  static constexpr int MOVING_CHANCE_STEP = 30;
  static constexpr float LONG_NOTE_PART = 0.2f;  // a long note becomes several platforms, this many seconds apart

  static constexpr float LANE_CHANGE_2_TIME = 0.15f, LANE_CHANGE_3_TIME = 0.6f, LANE_CHANGE_4_TIME = 0.8f;

  static constexpr std::array<Color, 4> THEME_COLORS = {{{33 / 255.0f, 111 / 255.0f, 106 / 255.0f, 1},
                                                         {93 / 255.0f, 35 / 255.0f, 222 / 255.0f, 1},
                                                         {4 / 255.0f, 64 / 255.0f, 1, 1},
                                                         {179 / 255.0f, 39 / 255.0f, 57 / 255.0f, 1}}};
};
