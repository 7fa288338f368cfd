#include "hud/HealthBarAnimation.h"

#include "audio/MusicController.h"
#include "hud/HealthBar.h"

static constexpr float LEAST_LOSS = 0.0001f;

void HealthBarAnimation::OnUpdate() {
  if (!animator || !HealthBar::ins || !MusicController::ins || !MusicController::ins->isSongRunning) return;
  const float value = HealthBar::ins->iconSlider->value;
  const bool hasRisen = value > lastValue, hasFallen = value - lastValue < -LEAST_LOSS;
  if (lastValue < 0 || (hasRisen && runWhenIncrease) || (hasFallen && runWhenDescrease)) lastValue = value;
  animator->speed = 0;
  animator->Play(animationName, isReverse ? 1 - lastValue : lastValue);
}

void HealthBarAnimation::Describe(Type<HealthBarAnimation>& type) {
  type.Field("animator", &HealthBarAnimation::animator)
      .Field("animationName", &HealthBarAnimation::animationName)
      .Field("runWhenIncrease", &HealthBarAnimation::runWhenIncrease)
      .Field("runWhenDescrease", &HealthBarAnimation::runWhenDescrease)
      .Field("isReverse", &HealthBarAnimation::isReverse);
}
REGISTER_TYPE(HealthBarAnimation);
