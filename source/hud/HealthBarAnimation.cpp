#include "hud/HealthBarAnimation.h"

#include "gameplay/GameController.h"
#include "hud/HealthBar.h"

static constexpr float LEAST_LOSS = 0.0001f;

void HealthBarAnimation::OnUpdate() {
  const GameController* game = GameController::THIS.get();
  if (!game || !animator || !game->isPlaying() || !game->healthBar) return;
  const float value = game->healthBar->iconSlider->value;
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
