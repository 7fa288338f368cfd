#include "hud/HealthBar.h"

#include <algorithm>

#include "gameplay/ActiveBoosts.h"
#include "stage/MapData.h"
#include "state/GameConstants.h"

void HealthBar::Reset(const MapData& map) {
  const int most = map.maxHealth < 1 ? GameConstants::DEFAULT_MAX_HEALTH : map.maxHealth;
  MAX_HEALTH = ActiveBoosts::GetHealthFactor() * static_cast<float>(most);
  SetPlayerHealth(MAX_HEALTH / 2);
}

void HealthBar::Decrease(float amount, int minimum) {
  const float lost = static_cast<float>(GameConstants::HEALTH_DECREASE_FACTOR) * amount;
  currentHealth = std::min(std::max(currentHealth - lost, static_cast<float>(minimum)), MAX_HEALTH);
  if (currentHealth <= 0) onDie.Raise();
  UpdateBar();
}

void HealthBar::Increase(int count) {
  SetPlayerHealth(currentHealth + static_cast<float>(count * GameConstants::HEALTH_INCREASE_FACTOR));
}

void HealthBar::SetPlayerHealth(float value) {
  currentHealth = std::clamp(value, 0.0f, MAX_HEALTH);
  UpdateBar();
}

void HealthBar::Describe(Type<HealthBar>& type) {
  type.Field("iconSlider", &HealthBar::iconSlider)
      .Field("myHealthImage", &HealthBar::myHealthImage)
      .Field("opHealthImage", &HealthBar::opHealthImage);
}
REGISTER_TYPE(HealthBar);
