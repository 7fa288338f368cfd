#include "engine/base/Background.h"

#include <gtest/gtest.h>

#include <future>

// Whoever leaves a screen waits for none of the pictures that nobody has begun to unpack.
TEST(BackgroundTest, WhatNobodyHasBegunCanBeDropped) {
  std::promise<void> end;
  const std::shared_future<void> ended = end.get_future();
  for (int i = 0; i < 6; ++i) DoInBackground([ended] { ended.wait(); });  // as many as ever help
  bool isDone = false;
  const auto dropped = DoInBackground([&] { isDone = true; });
  dropped->Drop();
  end.set_value();
  dropped->Finish();
  EXPECT_FALSE(isDone);
}
