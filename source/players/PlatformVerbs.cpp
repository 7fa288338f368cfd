#include <algorithm>

#include "engine/Engine.h"
#include "engine/files/Files.h"
#include "engine/platform/BundledRemoteValues.h"
#include "engine/platform/Fakes.h"
#include "players/Rehearsal.h"

namespace {

using Words = Rehearsal::Words;

void SetAds(Rehearsal& play, const Words& words) {
  using Mode = FakeAds::Mode;
  static const std::map<std::string, Mode> MODES = {{"card", Mode::CARD},
                                                    {"collect", Mode::COLLECT},
                                                    {"skip", Mode::SKIP},
                                                    {"fail", Mode::FAIL},
                                                    {"full", Mode::ALL_KINDS}};
  const auto mode = MODES.find(words.empty() ? "" : words[0]);
  if (mode == MODES.end()) throw ExpectationError("expected one of card, collect, skip, fail, full");
  dynamic_cast<FakeAds&>(*play.Game().platform.ads).mode = mode->second;
}

void SetRemoteValue(Rehearsal& play, const Words& words) {
  if (words.size() != 2) throw ExpectationError("expected a key and a value");
  dynamic_cast<BundledRemoteValues&>(*play.Game().platform.remoteValues).values[words[0]] = words[1];
}

void SetServer(Rehearsal& play, const Words& words) {
  if (words.size() != 3) throw ExpectationError("expected the beginning of an address, a status and a body");
  std::string body = words[2];
  if (body.starts_with('@'))
    body = ReadFile(body.substr(1)).value();
  else
    std::ranges::replace(body, '\'', '"');
  dynamic_cast<FakeHttp&>(*play.Game().platform.http).replies[words[0]] = {.status = std::stoi(words[1]), .body = body};
}

const Rehearsal::VerbRegistration VERBS([] {
  Rehearsal::AddVerb("server", SetServer);
  Rehearsal::AddVerb("ads", SetAds);
  Rehearsal::AddVerb("remote", SetRemoteValue);
});

}  // namespace
