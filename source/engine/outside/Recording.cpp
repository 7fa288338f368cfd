#include "engine/outside/Recording.h"

#include "engine/Engine.h"

bool RecordingAds::Has(AdKind kind) const {
  return mode == Mode::FULL || mode == Mode::STAY || (mode != Mode::FAIL && HouseAds::Has(kind));
}

void RecordingAds::Show(AdKind kind, const std::string& placement, Answer<AdResult> ended) {
  shown.emplace_back(kind, placement);
  if (mode == Mode::CARD || kind == AdKind::BANNER) return HouseAds::Show(kind, placement, std::move(ended));
  if (mode == Mode::STAY && TakeLoaded(kind, placement)) return open.push_back(std::move(ended));
  const bool hasReward = kind == AdKind::REWARDED || kind == AdKind::REWARDED_INTERSTITIAL;
  AdResult result = !hasReward ? AdResult::CLOSED : mode == Mode::SKIP ? AdResult::SKIPPED : AdResult::COLLECTED;
  if (!TakeLoaded(kind, placement) || mode == Mode::FAIL) result = AdResult::FAILED;
  engine->outside.Later([=] { ended(result); });
}

void RecordingReview::Ask(Answer<bool> done) {
  ++asked;
  engine->outside.Later([done, works = answer] { done(works); });
}

void RecordingHttp::Begin(const std::shared_ptr<HttpTransfer>& transfer) {
  sent.push_back(transfer->request);
  transfer->reply.error = "nobody answers";
  for (const auto& [beginning, reply] : replies)
    if (transfer->request.address.starts_with(beginning)) transfer->reply = reply;
  transfer->isDone = true;
}
