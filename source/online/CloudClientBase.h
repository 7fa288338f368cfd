#pragma once

#include "engine/base/Answer.h"
#include "engine/outside/Http.h"
#include "engine/scene/Component.h"
#include "tuning/GameConstants.h"

// A client of one of the operator's services. Requests run on its host, which outlives every screen, so an answer may come
// when the screen that asked has long gone.
class CloudClientBase {
 public:
  explicit CloudClientBase(Component& host) : host(host) {}

 protected:
  enum class Privacy { OPEN, PRIVATE };  // PRIVATE: the log learns neither what is sent nor what comes back

  // One of the two is called, once, on a later frame. Whatever a server says, refusals and errors too, is success: the
  // record holds what could be found in it, and there is none when it said nothing. It has failed when no whole reply
  // came, or one that nobody can read.
  //
  // While online services are off, nothing is sent, nobody is called, and what is returned doesn't run.
  template <class Reply>
  RunningRoutine SendRequest(HttpRequest request, Answer<const Reply*> onSuccess, Answer<> onFailed,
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
    if (!json.IsObject()) throw JsonError("no record");
    Reply reply;
    Reader reader("a reply", true);
    Value<Reply>::Read(json, reply, reader);
    return reply;
  }
  static Routine Exchange(HttpRequest request, std::function<void(const std::string&)> onReply, Answer<> onFailed,
                          Privacy privacy);

  Component& host;
};
