#include "engine/motion/Tween.h"

#include <algorithm>
#include <cmath>

#include "engine/Engine.h"
#include "engine/motion/TweenState.h"

Tween::~Tween() {
  if (state) state->FinishSetUp();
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
  engine->tweens.SetId(state, const_cast<Referable&>(id));
  return *this;
}

Tween& Tween::SetRealTime() {
  state->usesRealTime = true;
  state->started = engine->clock.real;
  return *this;
}

Tween& Tween::OnEnd(Callback<> call) {
  state->onEnd = std::move(call);
  return *this;
}

void Tween::Kill() {
  if (state->IsAlive()) state->Kill();
}

void Tween::Complete() {
  const double end = state->TotalLength();
  if (std::isinf(end)) return Kill();
  state->TryStep([&] { state->GoTo(end + 1); });
}

bool Tween::IsRunning() const { return state->IsAlive(); }
bool Finished::IsOver(const Clock&) { return !tween.IsRunning(); }

// --- all tweens ------------------------------------------------------------------------------------------------------

Tween BeginTween(std::shared_ptr<Tween::State> tween) {
  engine->tweens.Add(tween);
  return Tween(std::move(tween));
}

static std::vector<Tween> TweensOf(const Referable& targetOrId) {
  std::vector<Tween> found;
  for (const auto& tween : engine->tweens.Of(targetOrId))
    if (tween->IsAlive() && tween->Matches(targetOrId)) found.emplace_back(tween);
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

void Tweens::Add(const std::shared_ptr<Tween::State>& tween) {
  running.push_back(tween);
  tween->isListed = true;
  byOwner.Add(tween->targetSlot, tween);
}

void Tweens::Remove(const std::shared_ptr<Tween::State>& tween) {
  if (!tween->isListed) return;
  running.erase(std::next(std::find(running.rbegin(), running.rend(), tween)).base());
  Forget(tween);
}

void Tweens::Forget(const std::shared_ptr<Tween::State>& tween) {
  tween->isListed = false;
  byOwner.Remove(tween->targetSlot, tween);
  if (tween->idSlot != tween->targetSlot) byOwner.Remove(tween->idSlot, tween);
}

void Tweens::SetId(const std::shared_ptr<Tween::State>& tween, Referable& id) {
  if (tween->idSlot != tween->targetSlot) byOwner.Remove(tween->idSlot, tween);
  tween->id = id;
  tween->idSlot = id.Slot();
  if (tween->isListed && tween->idSlot != tween->targetSlot) byOwner.Add(tween->idSlot, tween);
}

const std::vector<std::shared_ptr<Tween::State>>& Tweens::Of(const Referable& targetOrId) const {
  return byOwner.Of(targetOrId.Slot());
}

// Updates all tweens, except for new ones that a callback starts meanwhile: their first update comes in the next frame.
void Tweens::Step(const Clock& clock) {
  // A callback may put tweens into a sequence. That removes them from `running`, which gets shorter during this loop.
  for (size_t i = 0, count = running.size(); i < std::min(count, running.size()); ++i) {
    const auto tween = running[i];
    const double now = tween->usesRealTime ? clock.real : clock.game;
    tween->TryStep([&] { tween->GoTo(now - tween->started); });
  }
  std::erase_if(running, [this](const auto& tween) {
    if (tween->IsAlive()) return false;
    Forget(tween);
    return true;
  });
}
