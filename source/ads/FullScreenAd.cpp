#include "ads/FullScreenAd.h"

#include <algorithm>

#include "engine/outside/HouseAdCard.h"
#include "engine/touch/Input.h"

REGISTER_TYPE(FullScreenAd);

// Within so many seconds most advertisements have come, and once one has gone its network has said so.
static constexpr double MOMENT = 5;

bool FullScreenAd::TakeLateReward() { return lateRewards > 0 && lateRewards-- > 0; }

// Whoever asked hears of the end in a later frame, also where the network breaks down at once.
void FullScreenAd::Show(AdNetwork& network, AdKind kind, const std::string& placement, Answer<AdResult> ended) {
  shown = this;
  const auto told = std::make_shared<std::optional<AdResult>>();
  const Answer<AdResult> tell(this, [told](AdResult result) {
    if (!*told) *told = result;
  });
  Run(AwaitEnd(told, std::move(ended)));
  if (!Guard(*this, [&] { network.Show(kind, placement, tell); })) tell(AdResult::FAILED);
}

static std::function<bool()> MomentHasPassed() {
  return [end = engine->clock.real + MOMENT] { return engine->clock.real > end; };
}

// Keys don't count: they may reach the game through whatever lies over it. Nor does the house's own card, which is part of
// the game and always answers.
static bool IsGameTouched() {
  const auto isNew = [](const Touch& touch) { return touch.phase == Touch::Phase::BEGAN && !touch.onlyNotes; };
  return std::ranges::any_of(engine->input.Touches(), isNew) && !engine->world.Find<HouseAdCard>();
}

// An advertisement stays for as long as it likes, and takes all touches. One that reaches the game says that none is there:
// it hasn't come yet, or its network hasn't told of its end. There is a moment for either, and then a second touch counts.
Routine FullScreenAd::AwaitEnd(Told told, Answer<AdResult> ended) {
  const auto toldOr = [told](std::function<bool()> isOver) { return Until([=] { return *told || isOver(); }); };
  for (int touch = 1; touch <= 2; ++touch) {
    co_await toldOr(MomentHasPassed());
    co_await toldOr(IsGameTouched);
  }
  shown = nullptr;
  ended(told->value_or(AdResult::FAILED));
  if (*told) co_return;
  co_await Until([told] { return told->has_value(); });
  if (*told == AdResult::COLLECTED) ++lateRewards;
}
