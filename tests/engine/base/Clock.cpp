#include "engine/base/Clock.h"

#include <gtest/gtest.h>

#include <cstdlib>

namespace {

// The game reads the device's clock in every frame, but only in whole seconds. Its own clock must not reach the next second
// before the device does.
TEST(Clock, IsNeverAheadOfTheDevice) {
  const Date midnight = {2026, 12, 31, 23, 59, 59};
  Clock clock;
  for (int frame = 0; frame < 60; ++frame) {
    clock.SetDate(midnight);
    clock.Advance(1.0 / 60, 1);
    ASSERT_EQ(clock.date, midnight) << frame;
  }
  clock.Advance(1, 1);
  EXPECT_EQ(clock.date, (Date{2027, 1, 1}));
}

TEST(Clock, NoticesANewTimeZone) {
  Clock clock;
  const auto dayIn = [&](const char* zone) {
    setenv("TZ", zone, 1);
    clock.SetDateOfDevice();
    return clock.date.day;
  };
  EXPECT_NE(dayIn("WEST12"), dayIn("EAST-13"));
  unsetenv("TZ");
}

}  // namespace
