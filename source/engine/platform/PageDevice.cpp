#include <emscripten.h>

#include "engine/base/Json.h"
#include "engine/platform/Device.h"
#include "engine/platform/Http.h"
#include "engine/platform/PlatformServices.h"

using Transfer = std::shared_ptr<HttpTransfer>;

extern "C" {
void PageVibrate(int milliseconds);
void PageChooseSound();
void PageOpenLink(const char* address);
void PageSend(Transfer* transfer, const char* address, const char* options, const char* body, size_t size, double mostBytes,
              double mostSeconds);
}

namespace {

class PageHaptics : public Haptics {
  void Vibrate(Pulse pulse) override {
    constexpr int MILLISECONDS[] = {8, 16, 30, 40, 80};
    PageVibrate(MILLISECONDS[static_cast<int>(pulse)]);
  }
};

class PageLinks : public LinkOpener {
  bool OpenInSystem(const std::string& address) override {
    PageOpenLink(address.c_str());
    return true;
  }
};

class PageFileChooser : public FileChooser {
  void ChooseSound() override { PageChooseSound(); }
};

// Sends requests through the browser. A request to another server than the page's own fails unless that server allows it
// (Access-Control-Allow-Origin).
class PageHttp : public Http {
  void Begin(const Transfer& transfer) override {
    const HttpRequest& request = transfer->request;
    // A GET has no body in a browser, so its Content-Type is left out: it would only cause a preflight request (OPTIONS),
    // which few servers allow.
    const bool hasBody = request.method != "GET";
    Json::Members headers;
    for (const auto& [name, value] : request.headers)
      if (hasBody || name != "Content-Type") headers.emplace_back(name, value);
    // Requests with headers or a body don't follow redirects, which could pass on secrets to another server.
    const bool followsRedirects = request.headers.empty() && request.body.empty();
    const Json options(Json::Members{
        {"method", request.method}, {"headers", std::move(headers)}, {"redirect", followsRedirects ? "follow" : "error"}});
    PageSend(new Transfer(transfer), request.address.c_str(), options.Write().c_str(), request.body.data(),
             hasBody ? request.body.size() : 0, static_cast<double>(request.mostBytes), request.mostSeconds);
  }
};

}  // namespace

extern "C" {
EMSCRIPTEN_KEEPALIVE bool IsPageReplyWanted(const Transfer* transfer) { return (*transfer)->isWanted; }

// Called by the page when a request has ended. Returns the buffer into which the page copies the reply's body, or null if
// the request has failed (`status` is 0), the reply is no longer wanted, or memory is short. The game reads the buffer in a
// later frame.
EMSCRIPTEN_KEEPALIVE char* OnPageReply(Transfer* given, int status, const char* type, size_t size) {
  const std::unique_ptr<Transfer> transfer(given);
  if (!IsPageReplyWanted(given)) return nullptr;
  HttpReply& reply = (*transfer)->reply;
  if (status == 0) reply.error = "the server can't be reached";
  try {
    reply.body.resize(size);
    reply.type = type;
    reply.status = status;
  } catch (const std::bad_alloc&) {
    reply.error = "there isn't enough memory for the reply";
  }
  (*transfer)->isDone = true;
  return reply.HasArrived() ? reply.body.data() : nullptr;
}
}

std::unique_ptr<Haptics> Device::MakeHaptics() { return std::make_unique<PageHaptics>(); }
std::unique_ptr<Http> Device::MakeHttp(const std::string&) { return std::make_unique<PageHttp>(); }
std::unique_ptr<LinkOpener> Device::MakeLinks() { return std::make_unique<PageLinks>(); }
std::unique_ptr<FileChooser> Device::MakeFileChooser() { return std::make_unique<PageFileChooser>(); }
