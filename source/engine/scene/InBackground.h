#pragma once

#include <future>

#include "engine/base/Background.h"
#include "engine/scene/Routine.h"

// Does slow work on a background thread while a routine waits for the result. If the work throws, the routine gets the
// exception.
//
//   const std::string png = co_await InBackground([=] { return Pack(pixels); });
//
// Work that has begun can't be cancelled: if the routine is stopped meanwhile, its destructor blocks until the work is done.
template <class Work>
class InBackground : public NextFrame {
 public:
  explicit InBackground(Work work) : task(std::move(work)), doing(RunInBackground([this] { task(); })) {}
  ~InBackground() override { doing->Cancel(); }
  bool IsOver(const Clock& clock) override { return NextFrame::IsOver(clock) && doing->IsDone(); }
  auto await_resume() { return task.get_future().get(); }

 private:
  std::packaged_task<std::invoke_result_t<Work>()> task;
  const std::shared_ptr<BackgroundTask> doing;
};
