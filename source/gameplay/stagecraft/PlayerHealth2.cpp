#include "gameplay/stagecraft/PlayerHealth2.h"

#include <algorithm>

#include "audio/MusicController.h"
#include "hud/HealthBar.h"

static bool IsSongPlaying() { return MusicController::ins && MusicController::ins->isSongRunning; }

void PlayerHealth2::OnStart() {
  ins = this;
  RefreshHealth();
}

void PlayerHealth2::Change(int delta) {
  if (!IsSongPlaying()) return;
  Log::Info("ChangePlayerHealth2 {}", delta);
  Take(static_cast<int>(std::clamp<int64_t>(int64_t{currentHealth} + delta, 0, maxHealth)));
}

void PlayerHealth2::SetHP(int value) {
  if (IsSongPlaying()) Take(std::clamp(value, 0, maxHealth));
}

void PlayerHealth2::Take(int value) {
  currentHealth = value;
  RefreshHealth();
  if (currentHealth <= 0 && HealthBar::ins) HealthBar::ins->onDie.Raise();
}

void PlayerHealth2::RecoverFull() {
  currentHealth = maxHealth;
  RefreshHealth();
}

void PlayerHealth2::RefreshHealth() {
  for (const PlayerHealthChange& band : listHealthChangeTrigger)
    if (band.minHealth <= currentHealth && currentHealth <= band.maxHealth && band.animationTrigger)
      band.animationTrigger->Trigger();
  if (txtCurrentHealth) txtCurrentHealth->text = std::to_string(currentHealth - 1);
}

void PlayerHealthChange::Describe(Type<PlayerHealthChange>& type) {
  type.Field("minHealth", &PlayerHealthChange::minHealth)
      .Field("maxHealth", &PlayerHealthChange::maxHealth)
      .Field("animationTrigger", &PlayerHealthChange::animationTrigger);
}

void PlayerHealth2::Describe(Type<PlayerHealth2>& type) {
  type.Field("maxHealth", &PlayerHealth2::maxHealth)
      .Field("currentHealth", &PlayerHealth2::currentHealth)
      .Field("listHealthChangeTrigger", &PlayerHealth2::listHealthChangeTrigger)
      .Field("txtCurrentHealth", &PlayerHealth2::txtCurrentHealth)
      .Action("Change", &PlayerHealth2::Change)
      .Action("SetHP", &PlayerHealth2::SetHP)
      .Action("RecoverFull", &PlayerHealth2::RecoverFull);
}
REGISTER_TYPE(PlayerHealth2);
