#include "stage/ParallaxBackground.h"

#include "stage/StageCamera.h"

void ParallaxBackground::Track() {
  if (!StageCamera::ins) return;
  trackedTransform = StageCamera::ins->background;
  if (trackedTransform) lastTrackedPosition = trackedTransform->WorldPosition();
}

void ParallaxBackground::OnLateUpdate() {
  if (!trackedTransform) Track();
  if (!trackedTransform) return;
  const glm::vec3 now = trackedTransform->WorldPosition();
  const glm::vec3 moved = (now - lastTrackedPosition) * parallaxEffectMultiplier;
  lastTrackedPosition = now;
  if (moved.x != 0 || moved.y != 0) Object().SetWorldPosition(Object().WorldPosition() + glm::vec3(moved.x, moved.y, 0));
}

void ParallaxBackground::Describe(Type<ParallaxBackground>& type) {
  type.Field("parallaxEffectMultiplier", &ParallaxBackground::parallaxEffectMultiplier);
}
REGISTER_TYPE(ParallaxBackground);
