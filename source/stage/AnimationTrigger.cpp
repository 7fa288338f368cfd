#include "stage/AnimationTrigger.h"

#include <algorithm>

#include "ui/SettingController.h"

REGISTER_TYPE(AnimationTrigger);
REGISTER_TYPE(AnimationTick);
REGISTER_TYPE(AnimationClipTrigger);

void AnimationTrigger::Describe(Type<AnimationTrigger>& type) {
  type.Base<DoTrigger>()
      .Field("animators", &AnimationTrigger::animators)
      .Field("triggerName", &AnimationTrigger::triggerName);
}

void AnimationTrigger::OnStart() {
  const auto isFine = [this](const Ref<Animator>& one) { return !one || one->Has(triggerName); };
  if (std::ranges::none_of(animators, isFine)) Log::Error("{}: no animator has the trigger \"{}\"", Path(), triggerName);
}

void AnimationTrigger::Trigger() {
  if (triggerName.find("flash") != std::string::npos && !SettingController::isFlashLightEnable) return;
  for (const Ref<Animator>& animator : animators)
    if (animator && animator->Has(triggerName)) animator->SetTrigger(triggerName);
}

void AnimationClipTrigger::Describe(Type<AnimationClipTrigger>& type) {
  type.Base<DoTrigger>()
      .Field("animations", &AnimationClipTrigger::animations)
      .Field("numAnimationRandom", &AnimationClipTrigger::numAnimationRandom);
}

void AnimationClipTrigger::Trigger() {
  std::vector<Ref<Animator>> chosen = animations;
  if (numAnimationRandom >= 1) {
    engine->random.Shuffle(chosen);
    numAnimationRandom = std::min(numAnimationRandom, static_cast<int>(chosen.size()));
    chosen.resize(numAnimationRandom);
  }
  for (const Ref<Animator>& animator : chosen) {
    const AnimationMachine* machine = animator ? animator->controller.get() : nullptr;
    if (machine && !machine->states.empty()) animator->Play(machine->states[machine->start].name);
  }
}
