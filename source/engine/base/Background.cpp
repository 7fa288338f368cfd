#include "engine/base/Background.h"

#include <algorithm>
#include <condition_variable>
#include <deque>
#include <thread>
#include <utility>
#include <vector>

namespace {

// The worker threads for background work. When the program ends, work that hasn't begun is dropped.
class Helpers {
 public:
  static constexpr unsigned FEWEST = 2, MOST = 6;  // number of threads; page/page.cmake has the same limits

  Helpers() {
    const unsigned cores = std::thread::hardware_concurrency();
    for (unsigned i = 0; i < std::clamp(cores, FEWEST, MOST); ++i) threads.emplace_back(&Helpers::Help, this);
  }
  ~Helpers() {
    {
      const std::lock_guard lock(mutex);
      isOver = true;
    }
    news.notify_all();
    for (std::thread& thread : threads) thread.join();
  }
  void Add(std::shared_ptr<BackgroundTask> work) {
    {
      const std::lock_guard lock(mutex);
      waiting.push_back(std::move(work));
    }
    news.notify_one();
  }

 private:
  void Help() {
    while (const std::shared_ptr<BackgroundTask> work = Next()) work->Finish();
  }
  std::shared_ptr<BackgroundTask> Next() {
    std::unique_lock lock(mutex);
    news.wait(lock, [this] { return isOver || !waiting.empty(); });
    if (isOver) return nullptr;
    std::shared_ptr<BackgroundTask> next = std::move(waiting.front());
    waiting.pop_front();
    return next;
  }

  std::mutex mutex;
  std::condition_variable news;
  std::deque<std::shared_ptr<BackgroundTask>> waiting;
  bool isOver = false;
  std::vector<std::thread> threads;
};

}  // namespace

void BackgroundTask::Finish() {
  std::call_once(once, [this] {
    std::exchange(work, nullptr)();
    isDone = true;
  });
}

void BackgroundTask::Cancel() {
  std::call_once(once, [this] { work = nullptr; });
}

std::shared_ptr<BackgroundTask> RunInBackground(std::function<void()> work) {
  static Helpers helpers;
  auto added = std::make_shared<BackgroundTask>(std::move(work));
  helpers.Add(added);
  return added;
}
