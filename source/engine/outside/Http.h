#pragma once

#include <atomic>
#include <memory>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "engine/scene/Routine.h"

struct HttpRequest {
  std::string address;  // http or https; any other is asked nothing
  std::string method = "GET";
  std::vector<std::pair<std::string, std::string>> headers;
  std::string body;
  size_t mostBytes = 1 << 20;  // of the reply
  double mostSeconds = 30;     // from now to its last byte
};

struct HttpReply {
  int status = 0;    // 0: no whole reply has come
  std::string type;  // "application/json;charset=utf-8"
  std::string body;
  std::string error;  // why none has come; it never repeats the address, which may hold secrets

  bool HasCome() const { return status != 0; }
  bool IsGood() const { return HasCome() && status < 400; }
  std::string Text() const;  // in UTF-8, whatever the type says
  std::string WhyNot() const { return HasCome() ? "the server answers " + std::to_string(status) : error; }
};

// A request under way, shared by whoever waits for it and whoever carries it out.
struct HttpTransfer {
  HttpRequest request;
  HttpReply reply;  // belongs to the carrier until isDone
  std::atomic<bool> isDone = false;
  std::atomic<bool> isWanted = true;
};

std::string PercentEncode(std::string_view text);  // for a part of an address

// What a routine awaits. It is cancelled with the routine.
class HttpExchange : public NextFrame {
 public:
  explicit HttpExchange(std::shared_ptr<HttpTransfer> transfer) : transfer(std::move(transfer)) {}
  ~HttpExchange() override;
  bool IsOver(const Clock& clock) override;
  HttpReply await_resume() { return std::move(transfer->reply); }

 private:
  const std::shared_ptr<HttpTransfer> transfer;
};

// Requests to servers. They are on their way when Send returns:
//
//   const HttpReply reply = co_await engine->outside.http->Send({.address = url});
class Http {
 public:
  virtual ~Http() = default;
  HttpExchange Send(HttpRequest request);

 protected:
  virtual void Begin(const std::shared_ptr<HttpTransfer>& transfer) = 0;
};
