#include "luckyitems/LuckyItem.h"

#include "audio/AudioManager2.h"
#include "engine/Engine.h"
#include "engine/draw/Camera.h"
#include "engine/motion/Tween.h"
#include "engine/ui/Element.h"
#include "hud/HealthBar.h"

void LuckyItem::Init(const LuckyItemInfo& info) {
  KillTweens(Object());
  itemInfo = info;
  isStarted = true;
  isActivated = isByHealthBar = false;
  iconOff->Show();
  iconOn->Hide();
}

void LuckyItem::End() {
  isStarted = false;
  Object().Hide();
}

void LuckyItem::OnActivate() {
  if (isActivated) return;
  isStarted = false;
  isActivated = true;
  timeActivated = engine->clock.real;
  iconOff->Hide();
  iconOn->Show();
  AudioManager2::Instance()->PlaySFX(activateSoundEff);
  AnimateActivation();
}

bool LuckyItem::IsActivating() const { return isActivated && timeActivated + itemInfo.timeActivating > engine->clock.real; }

bool LuckyItem::IsTouched(glm::vec2 point) const {
  const glm::vec2 way = glm::abs(point - glm::vec2(Object().WorldPosition()));
  return way.x <= offsetTouchX && way.y <= offsetTouchY;
}

void LuckyItem::OnUpdate() {
  if (isActivated && !IsActivating()) OnFinishActivating();
}

void LuckyItem::OnLateUpdate() {
  if (isByHealthBar) Object().SetWorldPosition(PlaceByHealthBar());
}

void LuckyItem::OnFinishActivating() {
  isActivated = false;
  KillTweens(Object());
  Object().Hide();
}

void LuckyItem::StartPulse() {
  constexpr float SECONDS = 0.2f;
  isByHealthBar = true;
  Sequence(Object())
      .Append(TweenScale(Object(), LARGE, SECONDS))
      .Append(TweenScale(Object(), SMALL, SECONDS))
      .SetRepeat(Tween::FOREVER);
}

// Returns where a caught item stays: between the end of the health bar and the edge of the screen.
glm::vec3 LuckyItem::PlaceByHealthBar() {
  const glm::vec4 bar = ScreenRect(HealthBar::ins->Object());
  const float height = bar.w - bar.y;
  return {Camera::Main()->ToWorld({bar.z + 1.15f * height, bar.y + height / 2}), 0};
}

void LuckyItemInfo::Describe(Type<LuckyItemInfo>& type) {
  type.Field("type", &LuckyItemInfo::type)
      .Field("numberItemMax", &LuckyItemInfo::numberItemMax)
      .Field("probabilityActive", &LuckyItemInfo::probabilityActive)
      .Field("timeActivating", &LuckyItemInfo::timeActivating)
      .Field("itemPrefab", &LuckyItemInfo::itemPrefab)
      .Field("scoreBoostRate", &LuckyItemInfo::scoreBoostRate)
      .Field("isNotLoseHpWhenTouchWrong", &LuckyItemInfo::isNotLoseHpWhenTouchWrong)
      .Field("isNotLoseHPWhenMissNote", &LuckyItemInfo::isNotLoseHPWhenMissNote);
}
void LuckyItem::Describe(Type<LuckyItem>& type) {
  type.Field("offsetTouchX", &LuckyItem::offsetTouchX)
      .Field("offsetTouchY", &LuckyItem::offsetTouchY)
      .Field("iconOff", &LuckyItem::iconOff)
      .Field("iconOn", &LuckyItem::iconOn)
      .Field("activateSoundEff", &LuckyItem::activateSoundEff)
      .Action("OnActivate", &LuckyItem::OnActivate);
}
