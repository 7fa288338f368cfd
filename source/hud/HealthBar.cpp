#include "hud/HealthBar.h"

#include <algorithm>

#include "audio/MusicController.h"
#include "core/DisplayUtils.h"
#include "engine/base/Locale.h"
#include "engine/motion/Tween.h"
#include "gameplay/LuckyItemManager.h"
#include "stage/Character.h"
#include "stage/MapData.h"
#include "state/ActiveBoosts.h"
#include "tuning/GameConstants.h"

static constexpr float MOVE_TIME = 0.5f;

void HealthBar::Reset(MapData& map) {
  ins = this;
  stage = map;
  const int most = map.maxHealth < 1 ? GameConstants::DEFAULT_MAX_HEALTH : map.maxHealth;
  MAX_HEALTH = ActiveBoosts::GetHealthFactor() * static_cast<float>(most);
  SetPlayerHealth(MAX_HEALTH / 2);
}

void HealthBar::Decrease(float amount, int minimum) {
  const float least = std::min(static_cast<float>(minimum), currentHealth);
  const float left = currentHealth - static_cast<float>(GameConstants::HEALTH_DECREASE_FACTOR) * amount;
  currentHealth = std::min(std::max(left, least), MAX_HEALTH);
  if (currentHealth <= 0) onDie.Raise();
  UpdateBar();
}

bool HealthBar::IsUnDying() const { return MusicController::ins->GetCurrentTimePlay() < undyingUntil; }

void HealthBar::DecreaseHP(float amount) {
  LuckyItemManager* items = LuckyItemManager::ins.get();
  if (notDie || IsUnDying() || (items && items->IsNotLoseHpWhenMissNote())) return;
  Decrease(amount);
  if (items && amount > 0) items->GenerateLuckyItem(LuckyItemType::LuckyStar);
}

void HealthBar::Increase(int count) {
  SetPlayerHealth(currentHealth + static_cast<float>(count) * static_cast<float>(GameConstants::HEALTH_INCREASE_FACTOR));
}

void HealthBar::SetPlayerHealth(float value) {
  currentHealth = std::min(std::max(value, 0.0f), MAX_HEALTH);
  UpdateBar();
}

void HealthBar::UpdateBar() {
  txtHealth->text = Locale::FormatDecimal(currentHealth, 0, 2);
  ShowShare(MAX_HEALTH > 0 ? currentHealth / MAX_HEALTH : 0);
}

// Shows a singer's face and colour. If the stage has no singer on this side, `singer` is null, and no face is shown.
static void ShowSinger(const Character* singer, bool isLosing, Image& icon, const Ref<Image>& half) {
  if (singer) {
    if (const Ref<Sprite>& face = isLosing ? singer->iconDie : singer->icon) icon.sprite = face;
    if (singer->isCustomHealthBarColor && half) half->color = singer->healthBarColor;
  }
  icon.SetEnabled(bool(icon.sprite));  // without a sprite, the image would be a white box
  DisplayUtils::FitHeightToSprite(icon);
}

bool HealthBar::ShowShare(float mine) {
  TweenFill(fillImage->Object(), 1 - mine, MOVE_TIME);
  TweenFill(iconSlider->Object(), mine, MOVE_TIME);

  if (!stage) return false;
  ShowSinger(stage->myPlayer.get(), mine <= 0.25f, *myIcon, myHealthImage);
  ShowSinger(stage->opPlayer.get(), mine >= 0.75f, *opIcon, opHealthImage);
  return true;
}

void HealthBar::Describe(Type<HealthBar>& type) {
  type.Field("fillImage", &HealthBar::fillImage)
      .Field("iconSlider", &HealthBar::iconSlider)
      .Field("myIcon", &HealthBar::myIcon)
      .Field("opIcon", &HealthBar::opIcon)
      .Field("txtHealth", &HealthBar::txtHealth)
      .Field("myHealthImage", &HealthBar::myHealthImage)
      .Field("opHealthImage", &HealthBar::opHealthImage)
      .Action("RefillFull", &HealthBar::RefillFull);
}
REGISTER_TYPE(HealthBar);
REGISTER_TYPE(CharacterTestHealthBar);
