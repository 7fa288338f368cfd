#pragma once

#include <chrono>
#include <future>

#include "engine/scene/Routine.h"

// Work that would hold up a frame, on a thread of its own. Errors reach the routine that waits.
//
//   const std::string png = co_await InBackground([=] { return Pack(pixels); });
//
// It can't be broken off: a routine that ends meanwhile waits for it.
template <class Work>
class InBackground : public NextFrame {
 public:
  explicit InBackground(Work work) : result(std::async(std::launch::async, std::move(work))) {}
  bool IsOver(const Clock& clock) override {
    return NextFrame::IsOver(clock) && result.wait_for(std::chrono::seconds(0)) == std::future_status::ready;
  }
  auto await_resume() { return result.get(); }

 private:
  std::future<std::invoke_result_t<Work>> result;
};
