#include "ui/CheckBoxAnimation.h"

#include "engine/scene/SceneObject.h"

// Sets the picture directly: an ImageAnimate that has never been visible ignores UpdateSprite.
static void ShowPicture(const ImageAnimate& animation, bool isLast) {
  const auto& pictures = animation.spriteList;
  if (Image* image = animation.Object().Get<Image>(); image && !pictures.empty())
    image->sprite = isLast ? pictures.back() : pictures.front();
}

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
  if (animate) shown->Play();
  ShowPicture(*shown, !animate);
  shown->Object().Show();
  hidden->Object().Hide();
}

void CheckBoxAnimation::Describe(Type<CheckBoxAnimation>& type) {
  type.Field("enable", &CheckBoxAnimation::enable)
      .Field("disable", &CheckBoxAnimation::disable)
      .Field("isEnable", &CheckBoxAnimation::isEnable)
      .Action("Toggle", &CheckBoxAnimation::Toggle);
}
REGISTER_TYPE(CheckBoxAnimation);
