#pragma once

#include <mutex>
#include <thread>

#include "engine/outside/Http.h"

// The real network, on a thread of its own: the first secure connection alone takes longer than a frame. The thread begins
// with the first request, so a game that asks for nothing has none.
class CurlHttp : public Http {
 public:
  // Servers hear which program asks; many turn away whoever has no name. They must prove who they are themselves, and
  // `authority` is a file that vouches for more of them than the system does.
  explicit CurlHttp(std::string program, std::string authority = {})
      : program(std::move(program)), authority(std::move(authority)) {}
  ~CurlHttp() override;

 protected:
  void Begin(const std::shared_ptr<HttpTransfer>& transfer) override;

 private:
  void Work();

  const std::string program, authority;
  void* multi = nullptr;  // libcurl's
  std::mutex mutex;
  std::vector<std::shared_ptr<HttpTransfer>> begun;  // not yet taken over by the thread
  std::atomic<bool> isEnding = false;
  std::thread thread;
};
