#pragma once

// The numbers that hopping is tuned with.
struct SkipballConfig {
  static constexpr float DEFAULT_SENSITIVITY = 2.7f;  // how far the ball follows a finger
};
