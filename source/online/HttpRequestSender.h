#pragma once

#include <optional>

#include "core/CommonExtensions.h"
#include "engine/platform/Http.h"

// Builds requests in the form that the game's servers expect. The caller sends them and gets the reply.
namespace HttpRequestSender {

using Pairs = std::vector<std::pair<std::string, std::string>>;

HttpRequest Get(const std::string& url, Pairs headers = {}, const std::optional<Pairs>& queries = {});
HttpRequest PostText(const std::string& url, std::string json, Pairs headers = {});

template <class Record>
HttpRequest Post(const std::string& url, const Record& data, Pairs headers = {}) {
  return PostText(url, CommonExtensions::ToJson(data), std::move(headers));
}
template <class Record>
HttpRequest Put(const std::string& url, const Record& data, Pairs headers = {}) {
  return {.address = url, .method = "PUT", .headers = std::move(headers), .body = CommonExtensions::ToJson(data)};
}

}  // namespace HttpRequestSender
