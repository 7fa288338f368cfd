#pragma once

#include "engine/base/Callback.h"
#include "engine/platform/Http.h"
#include "engine/scene/Component.h"
#include "tuning/GameConstants.h"

// The base class of the clients of the game's servers. Requests are routines of the component `host`, which outlives every
// screen, so a reply may arrive when the screen that sent the request is long gone.
class CloudClientBase {
 public:
  explicit CloudClientBase(Component& host) : host(host) {}

 protected:
  enum class Privacy { OPEN, PRIVATE };  // PRIVATE: the content of request and reply is not logged

  // Sends a request, and calls exactly one of the two callbacks in a later frame. Any readable reply is a success, even if
  // the server refuses or reports an error. `onSuccess` is called with the fields that were found in the reply, or with null
  // if the reply was empty. The request fails if there is no complete reply, or if the reply can't be parsed.
  //
  // While online services are off, nothing is sent, no callback is called, and the returned routine is not running.
  template <class Reply>
  RunningRoutine SendRequest(HttpRequest request, Callback<const Reply*> onSuccess, Callback<> onFailed,
                             Privacy privacy = Privacy::OPEN) {
    if (GameConstants::ONLINE_SERVICES_ENABLED < 1) return {};
    const auto onReply = [onSuccess](const std::string& text) {
      if (!onSuccess.Receiver()) return;
      if (text.empty()) return onSuccess(nullptr);
      const Reply reply = ReadReply<Reply>(text);
      onSuccess(&reply);
    };
    return host.Run(Exchange(std::move(request), onReply, onFailed, privacy));
  }

 private:
  template <class Reply>
  static Reply ReadReply(const std::string& text) {
    const Json json = Json::Parse(text);
    if (!json.IsObject()) throw JsonError("the reply isn't an object");
    Reply reply;
    Reader reader("a reply", true);
    Value<Reply>::Read(json, reply, reader);
    return reply;
  }
  static Routine Exchange(HttpRequest request, std::function<void(const std::string&)> onReply, Callback<> onFailed,
                          Privacy privacy);

  Component& host;
};
