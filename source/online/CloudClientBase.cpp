#include "online/CloudClientBase.h"

#include "engine/Engine.h"
#include "engine/platform/PlatformServices.h"

Routine CloudClientBase::Exchange(HttpRequest request, std::function<void(const std::string&)> onReply, Callback<> onFailed,
                                  Privacy privacy) {
  const bool isPrivate = privacy == Privacy::PRIVATE;
  const std::string address = isPrivate ? request.address.substr(0, request.address.find('?')) : request.address;
  Log::Info("{}", address);
  const HttpReply reply = co_await engine->platform.http->Send(std::move(request));
  if (!reply.HasArrived()) {
    Log::Error("Connection error!!!");
    co_return onFailed();
  }
  const std::string text = reply.Text();
  Log::Info("{}", isPrivate ? fmt::format("status {}, {} bytes", reply.status, text.size()) : text);
  try {
    onReply(text);
  } catch (const JsonError&) {  // the error's message isn't logged, because it quotes the reply, which may be private
    Log::Error("the reply of {} can't be read", address);
    onFailed();
  }
}
