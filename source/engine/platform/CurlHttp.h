#pragma once

#include <mutex>
#include <thread>

#include "engine/platform/Http.h"

// Sends requests over the real network, on its own thread, because the first TLS connection alone takes longer than a frame.
// The thread starts with the first request.
class CurlHttp : public Http {
 public:
  // `program` is the user agent; many servers reject requests without one. `authority` is a file with the CA certificates
  // to trust; if it is empty, the system's certificates are used.
  explicit CurlHttp(std::string program, std::string authority = {})
      : program(std::move(program)), authority(std::move(authority)) {}
  ~CurlHttp() override;

 protected:
  void Begin(const std::shared_ptr<HttpTransfer>& transfer) override;

 private:
  void Work();

  const std::string program, authority;
  void* multi = nullptr;  // libcurl's handle for all transfers
  std::mutex mutex;
  std::vector<std::shared_ptr<HttpTransfer>> begun;  // transfers that the thread hasn't taken over yet
  std::atomic<bool> isEnding = false;
  std::thread thread;
};
