#pragma once

#include <future>

#include "engine/base/Background.h"
#include "engine/scene/Routine.h"

// Work that would hold up a frame, for the helping threads. Errors reach the routine that waits.
//
//   const std::string png = co_await InBackground([=] { return Pack(pixels); });
//
// Once begun it can't be broken off: a routine that ends meanwhile waits for it.
template <class Work>
class InBackground : public NextFrame {
 public:
  explicit InBackground(Work work) : task(std::move(work)), doing(DoInBackground([this] { task(); })) {}
  ~InBackground() override { doing->Drop(); }
  bool IsOver(const Clock& clock) override { return NextFrame::IsOver(clock) && doing->IsDone(); }
  auto await_resume() { return task.get_future().get(); }

 private:
  std::packaged_task<std::invoke_result_t<Work>()> task;
  const std::shared_ptr<BackgroundWork> doing;
};
