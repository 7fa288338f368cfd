#include "engine/film/FilmReader.h"

#include <gtest/gtest.h>

#include <algorithm>

// The film lasts 3 seconds, at 20 frames per second. The first frame has a brightness of 40, and each later one is brighter
// by 3.
TEST(FilmReader, ReturnsTheFrameOfTheRequestedTime) {
  FilmReader film("tests/engine/film/brighter.mp4");
  for (const double moment : {0.0, 0.04, 0.06, 0.99, 2.52, 0.32, 1.72, 100.0, 0.0}) {
    film.WaitFor(moment);
    const int expected = 40 + 3 * std::min(static_cast<int>(moment * 20), 59);
    EXPECT_NEAR(film.FrameAt(moment)->planes[0][0], expected, 1) << moment;
  }
  EXPECT_NEAR(film.Length(), 3, 0.05);
}
