#include "online/HttpRequestSender.h"

HttpRequest HttpRequestSender::Get(const std::string& url, Pairs headers, const std::optional<Pairs>& queries) {
  std::string address = url;
  if (queries) address += '?';
  for (const char* separator = ""; const auto& [key, value] : queries.value_or(Pairs())) {
    address += std::exchange(separator, "&") + key + '=' + PercentEncode(value);
  }
  return {.address = address, .headers = std::move(headers)};
}

HttpRequest HttpRequestSender::PostText(const std::string& url, std::string json, Pairs headers) {
  std::erase_if(headers, [](const auto& header) { return header.first == "Content-Type"; });
  headers.emplace_back("Content-Type", "application/json");
  return {.address = url, .method = "POST", .headers = std::move(headers), .body = std::move(json)};
}
