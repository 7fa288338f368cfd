#include "state/ActiveBoosts.h"

#include "tuning/GameConstants.h"

bool& ActiveBoosts::Flag(BoostType type) {
  bool* const flags[] = {&isHealthActive, &isSpeedDownActive, &isSpeedUpActive, &isGhostTapActive, &isLuckyStarActive};
  return *flags[static_cast<int>(type)];
}

float ActiveBoosts::GetSpeedFactor() {
  return (isSpeedDownActive ? GameConstants::SPEED_DOWN_FACTOR : 1) * (isSpeedUpActive ? GameConstants::SPEED_UP_FACTOR : 1);
}

float ActiveBoosts::GetHealthFactor() { return isHealthActive ? GameConstants::HEALTH_BOOST_FACTOR : 1; }

void ActiveBoosts::Reset() {
  isHealthActive = isSpeedDownActive = isSpeedUpActive = isGhostTapActive = isLuckyStarActive = false;
}
