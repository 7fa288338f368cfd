#include "engine/base/Background.h"

#include <gtest/gtest.h>

#include <future>

// When the player leaves a screen, pictures that no thread has begun to unpack are dropped, so that nothing has to wait for
// them.
TEST(BackgroundTest, WhatNobodyHasBegunCanBeDropped) {
  std::promise<void> end;
  const std::shared_future<void> ended = end.get_future();
  for (int i = 0; i < 6; ++i) RunInBackground([ended] { ended.wait(); });  // keeps all background threads busy
  bool isDone = false;
  const auto dropped = RunInBackground([&] { isDone = true; });
  dropped->Cancel();
  end.set_value();
  dropped->Finish();
  EXPECT_FALSE(isDone);
}
