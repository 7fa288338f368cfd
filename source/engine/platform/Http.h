#pragma once

#include <atomic>
#include <memory>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "engine/scene/Routine.h"

struct HttpRequest {
  std::string address;  // an http or https URL; others fail
  std::string method = "GET";
  std::vector<std::pair<std::string, std::string>> headers;
  std::string body;
  size_t mostBytes = 1 << 20;  // if the reply's body is longer, the request fails
  double mostSeconds = 30;     // if the whole reply takes longer, the request fails
};

struct HttpReply {
  int status = 0;    // 0: no complete reply has arrived
  std::string type;  // Content-Type, such as "application/json;charset=utf-8"
  std::string body;
  std::string error;  // why no reply has arrived; never contains the address, which may hold secrets

  bool HasArrived() const { return status != 0; }
  bool IsSuccess() const { return HasArrived() && status < 400; }
  std::string Text() const;  // the body, converted to UTF-8 from the charset in `type`
  std::string FailureReason() const { return HasArrived() ? "the server answers " + std::to_string(status) : error; }
};

// A running request, shared by the routine that waits for it and the sender that carries it out.
struct HttpTransfer {
  HttpRequest request;
  HttpReply reply;  // written by the sender; other code may only read it once isDone is true
  std::atomic<bool> isDone = false;
  std::atomic<bool> isWanted = true;
};

std::string PercentEncode(std::string_view text);  // makes a text safe for use in a URL

// An HTTP request, for a routine to await. It is cancelled if the routine is stopped.
class HttpExchange : public NextFrame {
 public:
  explicit HttpExchange(std::shared_ptr<HttpTransfer> transfer) : transfer(std::move(transfer)) {}
  ~HttpExchange() override;
  bool IsOver(const Clock& clock) override;
  HttpReply await_resume() { return std::move(transfer->reply); }

 private:
  const std::shared_ptr<HttpTransfer> transfer;
};

// Sends HTTP requests. Send starts the request at once, and awaiting it gives the reply:
//
//   const HttpReply reply = co_await engine->platform.http->Send({.address = url});
class Http {
 public:
  virtual ~Http() = default;
  HttpExchange Send(HttpRequest request);

 protected:
  virtual void Begin(const std::shared_ptr<HttpTransfer>& transfer) = 0;
};
