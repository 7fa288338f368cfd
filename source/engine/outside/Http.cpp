#include "engine/outside/Http.h"

#include <curl/curl.h>
#include <unicode/unistr.h>

static bool BeginsWith(const std::string& address, std::string_view scheme) {
  return curl_strnequal(address.c_str(), scheme.data(), scheme.size()) != 0;
}

HttpExchange::~HttpExchange() { transfer->isWanted = false; }
bool HttpExchange::IsOver(const Clock& clock) { return NextFrame::IsOver(clock) && transfer->isDone; }

HttpExchange Http::Send(HttpRequest request) {
  auto transfer = std::make_shared<HttpTransfer>();
  transfer->request = std::move(request);
  const std::string& address = transfer->request.address;
  if (BeginsWith(address, "https://") || BeginsWith(address, "http://")) {
    Begin(transfer);
  } else {
    transfer->reply.error = "there is no server to ask";
    transfer->isDone = true;
  }
  return HttpExchange(std::move(transfer));
}

std::string PercentEncode(std::string_view text) {
  if (text.empty()) return {};  // of length 0, curl would measure it itself
  const std::unique_ptr<char, void (*)(void*)> encoded(curl_easy_escape(nullptr, text.data(), static_cast<int>(text.size())),
                                                       curl_free);
  return encoded.get();
}

std::string HttpReply::Text() const {
  const size_t at = type.find("charset=");
  if (at == type.npos) return body;
  const std::string charset = type.substr(at + 8, type.find(';', at) - at - 8);
  const icu::UnicodeString decoded(body.data(), static_cast<int32_t>(body.size()), charset.c_str());
  std::string text;
  return decoded.isBogus() ? body : decoded.toUTF8String(text);  // nobody knows such letters
}
