#pragma once

#include <atomic>
#include <functional>
#include <memory>
#include <mutex>

// A slow task that runs on a worker thread, so that it doesn't hold up a frame. Tasks begin in the order in which they were
// added. A caller that needs the result at once can run the task itself (Finish).
class BackgroundTask {
 public:
  explicit BackgroundTask(std::function<void()> work) : work(std::move(work)) {}

  void Finish();  // does the work on this thread, or waits for the thread that has begun it
  void Cancel();  // drops the work; if it has already begun, waits for its end
  bool IsDone() const { return isDone; }

 private:
  std::function<void()> work;
  std::once_flag once;
  std::atomic<bool> isDone = false;
};

std::shared_ptr<BackgroundTask> RunInBackground(std::function<void()> work);
