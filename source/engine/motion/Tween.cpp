#include "engine/motion/Tween.h"

#include <algorithm>
#include <cmath>

#include "engine/Engine.h"
#include "engine/motion/TweenState.h"

Tween::~Tween() {
  if (state) state->Settle();
}

Tween& Tween::SetDelay(float seconds) {
  state->delay = seconds;
  return *this;
}

Tween& Tween::SetEase(Ease ease) {
  state->ease = ease;
  return *this;
}

Tween& Tween::SetRepeat(int times) {
  state->times = times;
  return *this;
}

Tween& Tween::SetId(const Referable& id) {
  state->id = const_cast<Referable*>(&id);
  return *this;
}

Tween& Tween::SetRealTime() {
  state->usesRealTime = true;
  state->started = engine->clock.real;
  return *this;
}

Tween& Tween::OnEnd(Answer<> call) {
  state->onEnd = std::move(call);
  return *this;
}

void Tween::Kill() {
  if (state->IsAlive()) state->Kill();
}

void Tween::Complete() {
  const double end = state->TotalLength();
  if (std::isinf(end)) return Kill();
  state->Guarded([&] { state->GoTo(end + 1); });
}

bool Tween::IsRunning() const { return state->IsAlive(); }

// --- all of them -----------------------------------------------------------------------------------------------------

Tween BeginTween(std::shared_ptr<Tween::State> tween) {
  engine->tweens.Running().push_back(tween);
  return Tween(std::move(tween));
}

static std::vector<Tween> TweensOf(const Referable& targetOrId) {
  std::vector<Tween> found;
  for (const auto& tween : engine->tweens.Running())
    if (tween->IsAlive() && tween->IsOf(targetOrId)) found.emplace_back(tween);
  return found;
}

void KillTweens(const Referable& targetOrId) {
  for (Tween& tween : TweensOf(targetOrId)) tween.Kill();
}

void CompleteTweens(const Referable& targetOrId) {
  for (Tween& tween : TweensOf(targetOrId))
    if (tween.IsRunning()) tween.Complete();
}

bool HasTweens(const Referable& targetOrId) { return !TweensOf(targetOrId).empty(); }

Tweens::Tweens() = default;
Tweens::~Tweens() = default;

// Those that an end starts meanwhile have their first step in the next frame, with the time that has passed until then.
void Tweens::Step(const Clock& clock) {
  for (size_t i = 0, count = running.size(); i < std::min(count, running.size()); ++i) {  // a sequence may take some over
    const auto tween = running[i];
    const double now = tween->usesRealTime ? clock.real : clock.game;
    tween->Guarded([&] { tween->GoTo(now - tween->started); });
  }
  std::erase_if(running, [](const auto& tween) { return !tween->IsAlive(); });
}
