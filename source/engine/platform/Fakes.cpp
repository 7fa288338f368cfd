#include "engine/platform/Fakes.h"

#include "engine/Engine.h"

bool FakeAds::Has(AdKind kind) const {
  return mode == Mode::ALL_KINDS || mode == Mode::STAY || (mode != Mode::FAIL && HouseAds::Has(kind));
}

void FakeAds::Show(AdKind kind, const std::string& placement, Callback<AdResult> ended) {
  shown.emplace_back(kind, placement);
  if (mode == Mode::CARD || kind == AdKind::BANNER) return HouseAds::Show(kind, placement, std::move(ended));
  if (mode == Mode::STAY && TakeLoaded(kind, placement)) return open.push_back(std::move(ended));
  const bool hasReward = kind == AdKind::REWARDED || kind == AdKind::REWARDED_INTERSTITIAL;
  AdResult result = !hasReward ? AdResult::CLOSED : mode == Mode::SKIP ? AdResult::SKIPPED : AdResult::COLLECTED;
  if (!TakeLoaded(kind, placement) || mode == Mode::FAIL) result = AdResult::FAILED;
  engine->platform.CallLater([=] { ended(result); });
}

void FakeReview::Ask(Callback<bool> done) {
  ++asked;
  engine->platform.CallLater([done, works = answer] { done(works); });
}

void FakeHttp::Begin(const std::shared_ptr<HttpTransfer>& transfer) {
  sent.push_back(transfer->request);
  transfer->reply.error = "the test has set no reply for this address";
  for (const auto& [beginning, reply] : replies)
    if (transfer->request.address.starts_with(beginning)) transfer->reply = reply;
  transfer->isDone = true;
}
