#include "engine/base/Background.h"

#include <gtest/gtest.h>

#include <future>

// If a sound is unloaded before a thread has begun to read it, the task is cancelled, so that nothing has to wait for it.
TEST(BackgroundTest, TasksThatHaveNotBegunCanBeCancelled) {
  std::promise<void> end;
  const std::shared_future<void> ended = end.get_future();
  for (int i = 0; i < 6; ++i) RunInBackground([ended] { ended.wait(); });  // keeps all background threads busy
  bool isDone = false;
  const auto cancelled = RunInBackground([&] { isDone = true; });
  cancelled->Cancel();
  end.set_value();
  cancelled->Finish();
  EXPECT_FALSE(isDone);
}
