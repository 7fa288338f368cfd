#include "ui/CheckBoxAnimation.h"

#include "engine/scene/SceneObject.h"

void CheckBoxAnimation::Init(bool isOn) {
  isEnable = isOn;
  Refresh(false);
}

void CheckBoxAnimation::Toggle() {
  isEnable = !isEnable;
  Refresh(true);
}

void CheckBoxAnimation::Refresh(bool animate) {
  const Ref<ImageAnimate>& shown = isEnable ? enable : disable;
  const Ref<ImageAnimate>& hidden = isEnable ? disable : enable;
  if (animate)
    shown->Play();
  else
    shown->UpdateSprite(static_cast<int>(shown->spriteList.size()) - 1);
  shown->Object().Show();
  hidden->Object().Hide();
  hidden->UpdateSprite(0);
}

void CheckBoxAnimation::Describe(Type<CheckBoxAnimation>& type) {
  type.Field("enable", &CheckBoxAnimation::enable)
      .Field("disable", &CheckBoxAnimation::disable)
      .Field("isEnable", &CheckBoxAnimation::isEnable)
      .Action("Toggle", &CheckBoxAnimation::Toggle);
}
REGISTER_TYPE(CheckBoxAnimation);
