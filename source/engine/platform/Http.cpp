#include "engine/platform/Http.h"

#include <SDL_stdinc.h>
#include <fmt/format.h>
#include <unicode/unistr.h>

static bool BeginsWith(const std::string& address, std::string_view scheme) {
  return SDL_strncasecmp(address.c_str(), scheme.data(), scheme.size()) == 0;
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
    transfer->reply.error = "there is no http or https address";
    transfer->isDone = true;
  }
  return HttpExchange(std::move(transfer));
}

std::string PercentEncode(std::string_view text) {
  std::string encoded;
  for (const char byte : text) {
    const bool isPlain = ('a' <= byte && byte <= 'z') || ('A' <= byte && byte <= 'Z') || ('0' <= byte && byte <= '9');
    if (isPlain || std::string_view("-._~").find(byte) != std::string_view::npos)
      encoded += byte;
    else
      encoded += fmt::format("%{:02X}", static_cast<unsigned char>(byte));
  }
  return encoded;
}

std::string HttpReply::Text() const {
  const size_t at = type.find("charset=");
  if (at == type.npos) return body;
  const std::string charset = type.substr(at + 8, type.find(';', at) - at - 8);
  const icu::UnicodeString decoded(body.data(), static_cast<int32_t>(body.size()), charset.c_str());
  std::string text;
  return decoded.isBogus() ? body : decoded.toUTF8String(text);  // returns the body unchanged if the charset is unknown
}
