#include "engine/platform/CurlHttp.h"

#include <curl/curl.h>

#include <list>

static constexpr int LONGEST_WAIT = 100;  // milliseconds; a cancelled transfer is closed after this time at the latest

namespace {

struct Exchange {
  explicit Exchange(std::shared_ptr<HttpTransfer> transfer);
  void Finish(CURLcode result);

  const std::shared_ptr<HttpTransfer> transfer;
  const std::unique_ptr<CURL, void (*)(CURL*)> easy{curl_easy_init(), curl_easy_cleanup};
  std::unique_ptr<curl_slist, void (*)(curl_slist*)> headers{nullptr, curl_slist_free_all};
};

size_t AppendToBody(const char* bytes, size_t, size_t count, void* to) {
  HttpTransfer& transfer = *static_cast<HttpTransfer*>(to);
  std::string& body = transfer.reply.body;
  if (!transfer.isWanted || body.size() + count > transfer.request.mostBytes) return 0;  // 0 aborts the transfer
  body.append(bytes, count);
  return count;
}

bool IsSecure(const std::string& address) { return curl_strnequal(address.c_str(), "https:", 6) != 0; }

Exchange::Exchange(std::shared_ptr<HttpTransfer> given) : transfer(std::move(given)) {
  const HttpRequest& request = transfer->request;
  const auto set = [this](CURLoption option, auto value) { curl_easy_setopt(easy.get(), option, value); };
  set(CURLOPT_URL, request.address.c_str());
  set(CURLOPT_CUSTOMREQUEST, request.method.c_str());
  if (!request.body.empty()) {
    set(CURLOPT_POSTFIELDSIZE, static_cast<long>(request.body.size()));
    set(CURLOPT_POSTFIELDS, request.body.c_str());
  }
  for (const auto& [name, value] : request.headers)
    headers.reset(curl_slist_append(headers.release(), (name + ": " + value).c_str()));
  set(CURLOPT_HTTPHEADER, headers.get());

  // Requests with headers or a body don't follow redirects, which could pass on secrets to another server.
  set(CURLOPT_FOLLOWLOCATION, request.headers.empty() && request.body.empty() ? 1L : 0L);
  set(CURLOPT_MAXREDIRS, 5L);
  set(CURLOPT_PROTOCOLS_STR, "http,https");
  set(CURLOPT_REDIR_PROTOCOLS_STR, IsSecure(request.address) ? "https" : "http,https");

  set(CURLOPT_WRITEFUNCTION, AppendToBody);
  set(CURLOPT_WRITEDATA, transfer.get());
  set(CURLOPT_MAXFILESIZE_LARGE, static_cast<curl_off_t>(request.mostBytes));
  set(CURLOPT_CONNECTTIMEOUT, 10L);
  set(CURLOPT_TIMEOUT_MS, static_cast<long>(request.mostSeconds * 1000));
  set(CURLOPT_NOSIGNAL, 1L);
  set(CURLOPT_QUICK_EXIT, 1L);  // lets the game quit without waiting for a DNS lookup
  set(CURLOPT_PRIVATE, this);
}

void Exchange::Finish(CURLcode result) {
  HttpReply& reply = transfer->reply;
  if (result == CURLE_OK) {
    long status = 0;
    curl_easy_getinfo(easy.get(), CURLINFO_RESPONSE_CODE, &status);
    const char* type = nullptr;
    curl_easy_getinfo(easy.get(), CURLINFO_CONTENT_TYPE, &type);
    reply.status = static_cast<int>(status);
    reply.type = type ? type : "";
  } else {
    reply.body.clear();
    reply.error = curl_easy_strerror(result);
  }
  transfer->isDone = true;
}

}  // namespace

CurlHttp::~CurlHttp() {
  if (!thread.joinable()) return;
  isEnding = true;
  curl_multi_wakeup(multi);
  thread.join();
  curl_multi_cleanup(multi);
}

void CurlHttp::Begin(const std::shared_ptr<HttpTransfer>& transfer) {
  {
    const std::lock_guard lock(mutex);
    begun.push_back(transfer);
  }
  if (!thread.joinable()) {
    multi = curl_multi_init();
    thread = std::thread(&CurlHttp::Work, this);
  }
  curl_multi_wakeup(multi);
}

void CurlHttp::Work() {
  std::list<Exchange> exchanges;
  const auto end = [&](Exchange& exchange) {
    curl_multi_remove_handle(multi, exchange.easy.get());
    exchanges.remove_if([&](const Exchange& other) { return &other == &exchange; });
  };
  while (!isEnding) {
    std::vector<std::shared_ptr<HttpTransfer>> taken;
    {
      const std::lock_guard lock(mutex);
      taken.swap(begun);
    }
    for (auto& transfer : taken) {
      CURL* easy = exchanges.emplace_back(std::move(transfer)).easy.get();
      curl_easy_setopt(easy, CURLOPT_USERAGENT, program.c_str());
      if (!authority.empty()) curl_easy_setopt(easy, CURLOPT_CAINFO, authority.c_str());
      curl_multi_add_handle(multi, easy);
    }
    int count = 0;
    curl_multi_perform(multi, &count);
    while (const CURLMsg* message = curl_multi_info_read(multi, &count)) {
      Exchange* exchange = nullptr;
      curl_easy_getinfo(message->easy_handle, CURLINFO_PRIVATE, &exchange);
      exchange->Finish(message->data.result);
      end(*exchange);
    }
    for (auto next = exchanges.begin(); next != exchanges.end();)
      if (Exchange& exchange = *next++; !exchange.transfer->isWanted) end(exchange);
    curl_multi_poll(multi, nullptr, 0, exchanges.empty() ? 60'000 : LONGEST_WAIT, nullptr);
  }
  while (!exchanges.empty()) end(exchanges.front());
}
