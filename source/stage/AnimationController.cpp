#include "stage/AnimationController.h"

#include "engine/Engine.h"
#include "engine/scene/SceneObject.h"

REGISTER_TYPE(AnimationController);

void AnimationController::PlayAnimation(std::string clip) {
  if (auto* animator = Object().Get<Animator>()) animator->Play(clip);
}

void AnimationController::PlayRandomAnimation() {
  if (!animationClips.empty()) PlayAnimation(engine->random.Pick(animationClips));
}

void AnimationController::Describe(Type<AnimationController>& type) {
  type.Field("animationClips", &AnimationController::animationClips)
      .Action("PlayAnimation", &AnimationController::PlayAnimation)
      .Action("PlayRandomAnimation", &AnimationController::PlayRandomAnimation);
}
