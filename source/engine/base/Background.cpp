#include "engine/base/Background.h"

#include <algorithm>
#include <condition_variable>
#include <deque>
#include <thread>
#include <utility>
#include <vector>

namespace {

// The threads that run background tasks. When the program ends, tasks that haven't begun are dropped.
class WorkerThreads {
 public:
  static constexpr unsigned FEWEST = 2, MOST = 6;  // number of threads; page/page.cmake has the same limits

  WorkerThreads() {
    const unsigned cores = std::thread::hardware_concurrency();
    for (unsigned i = 0; i < std::clamp(cores, FEWEST, MOST); ++i) threads.emplace_back(&WorkerThreads::Work, this);
  }
  ~WorkerThreads() {
    {
      const std::lock_guard lock(mutex);
      isOver = true;
    }
    hasChanged.notify_all();
    for (std::thread& thread : threads) thread.join();
  }
  void Add(std::shared_ptr<BackgroundTask> task) {
    {
      const std::lock_guard lock(mutex);
      waiting.push_back(std::move(task));
    }
    hasChanged.notify_one();
  }

 private:
  void Work() {
    while (const std::shared_ptr<BackgroundTask> task = Next()) task->Finish();
  }
  std::shared_ptr<BackgroundTask> Next() {
    std::unique_lock lock(mutex);
    hasChanged.wait(lock, [this] { return isOver || !waiting.empty(); });
    if (isOver) return nullptr;
    std::shared_ptr<BackgroundTask> next = std::move(waiting.front());
    waiting.pop_front();
    return next;
  }

  std::mutex mutex;
  std::condition_variable hasChanged;  // signalled when a task is added or the program ends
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
  static WorkerThreads workers;
  auto added = std::make_shared<BackgroundTask>(std::move(work));
  workers.Add(added);
  return added;
}
