#pragma once

#include <atomic>
#include <functional>
#include <memory>
#include <mutex>

// A piece of work that would hold up a frame. One of a few helping threads does it, in the order in which such pieces come;
// or whoever can't wait for that does it at once.
class BackgroundWork {
 public:
  explicit BackgroundWork(std::function<void()> work) : work(std::move(work)) {}

  void Finish();  // it is done when this returns
  void Drop();    // nobody does it any more when this returns; whoever had begun has done it
  bool IsDone() const { return isDone; }

 private:
  std::function<void()> work;
  std::once_flag once;
  std::atomic<bool> isDone = false;
};

std::shared_ptr<BackgroundWork> DoInBackground(std::function<void()> work);
