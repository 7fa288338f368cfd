#include "ads/FullScreenAd.h"

#include <algorithm>

#include "engine/platform/HouseAdCard.h"
#include "engine/sound/Sound.h"
#include "engine/touch/Input.h"

REGISTER_TYPE(FullScreenAd);

// In seconds. Most advertisements appear within this time after Show is called. Most networks report the end of an
// advertisement within this time after it has closed.
static constexpr double USUAL_DELAY = 5;

bool FullScreenAd::TakeLateReward() { return lateRewards > 0 && lateRewards-- > 0; }

// `ended` is called in a later frame, even if the network fails immediately.
void FullScreenAd::Show(AdNetwork& network, AdKind kind, const std::string& placement, Callback<AdResult> ended) {
  shown = this;
  const auto reported = std::make_shared<std::optional<AdResult>>();
  const Callback<AdResult> report(this, [reported](AdResult result) {
    if (!*reported) *reported = result;
  });
  Run(AwaitEnd(reported, std::move(ended)));
  if (!TryCall(*this, [&] { network.Show(kind, placement, report); })) report(AdResult::FAILED);
  UpdateSound();
}

// Pauses all sound of the game while an advertisement is shown, unless it is the game's own advertisement (HouseAdCard).
void FullScreenAd::UpdateSound() { engine->sound.SetPaused(IsShown() && !engine->world.Find<HouseAdCard>()); }

// When the player returns from another app, such as the browser with the advertiser's page, the engine resumes all sound.
// This function pauses the sound again if the advertisement is still shown.
void FullScreenAd::OnPause(bool isPaused) {
  if (!isPaused) UpdateSound();
}

static std::function<bool()> UsualDelayHasPassed() {
  return [end = engine->clock.real + USUAL_DELAY] { return engine->clock.real > end; };
}

// Returns whether a new touch has reached the game. Keys don't count, because they may reach it even while an advertisement
// covers the screen. Touches on a HouseAdCard, the game's own advertisement, don't count either.
static bool IsGameTouched() {
  const auto isNew = [](const Touch& touch) { return touch.phase == Touch::Phase::BEGAN && !touch.onlyNotes; };
  return std::ranges::any_of(engine->input.Touches(), isNew) && !engine->world.Find<HouseAdCard>();
}

// Waits until the network reports the end of the advertisement. That report may never come, so two touches on the game also
// end the wait: they show that no advertisement covers the game any more. Touches are ignored for the first USUAL_DELAY
// seconds, and for another USUAL_DELAY seconds after the first touch that counts.
Routine FullScreenAd::AwaitEnd(ReportedResult reported, Callback<AdResult> ended) {
  const auto reportedOr = [reported](std::function<bool()> isOver) { return Until([=] { return *reported || isOver(); }); };
  for (int touch = 1; touch <= 2; ++touch) {
    co_await reportedOr(UsualDelayHasPassed());
    co_await reportedOr(IsGameTouched);
  }
  shown = nullptr;
  UpdateSound();
  ended(reported->value_or(AdResult::FAILED));
  if (*reported) co_return;
  co_await Until([reported] { return reported->has_value(); });
  if (*reported == AdResult::COLLECTED) ++lateRewards;
}
