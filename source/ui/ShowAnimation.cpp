#include "ui/ShowAnimation.h"

#include "engine/motion/Tween.h"
#include "engine/ui/Graphic.h"

void ShowAnimationTranform::OnWake() {
  shownScale = Object().scale;
  shownPosition = Object().position;
  Go(Place::START, 0);
}

void ShowAnimationTranform::Go(Place to, float seconds, float delay) {
  SceneObject& object = Object();
  KillTweens(*this);  // an earlier animation may still be running
  const bool isShown = to == Place::SHOWN;
  const auto go = [&](Tween tween) { tween.SetDelay(delay).SetId(*this); };
  const auto zoom = [&](float factor) { go(TweenScale(object, shownScale * (isShown ? 1 : factor), seconds)); };
  const auto moveX = [&](float way) { go(TweenX(object, shownPosition.x + (isShown ? 0 : way), seconds)); };
  const auto moveY = [&](float way) { go(TweenY(object, shownPosition.y + (isShown ? 0 : way), seconds)); };
  switch (showAnimType) {
    case ShowAnimType::ZOOM_IN:
      return zoom(maxZoom);
    case ShowAnimType::ZOOM_OUT:
      return zoom(minZoom);
    case ShowAnimType::MOVE_FROM_BOTTOM:
      return moveY(-maxHeight);
    case ShowAnimType::MOVE_FROM_TOP:
      return moveY(maxHeight);
    case ShowAnimType::MOVE_FROM_LEFT:
      return moveX(-maxWidth);
    case ShowAnimType::MOVE_FROM_RIGHT:
      return moveX(maxWidth);
    case ShowAnimType::SHAKE:
      if (isShown) go(Shake(object, ShakenProperty::ROTATION, seconds, glm::vec3(10), 10, 45));
      return;
    case ShowAnimType::FADE:
      if (object.Get<Image>()) go(TweenAlpha(object, isShown ? 1 : 0, seconds));
  }
}

void ShowAnimationTranform::Describe(Type<ShowAnimationTranform>& type) {
  type.Field("showAnimType", &ShowAnimationTranform::showAnimType)
      .Field("timeAnim", &ShowAnimationTranform::timeAnim)
      .Field("maxZoom", &ShowAnimationTranform::maxZoom)
      .Field("minZoom", &ShowAnimationTranform::minZoom)
      .Field("maxWidth", &ShowAnimationTranform::maxWidth)
      .Field("maxHeight", &ShowAnimationTranform::maxHeight);
}
void ShowAnimation::Describe(Type<ShowAnimation>& type) {
  type.Base<ShowAnimationTranform>()
      .Field("delayTime", &ShowAnimation::delayTime)
      .Action("HideAnimation", &ShowAnimation::HideAnimation);
}
REGISTER_TYPE(ShowAnimationTranform);
REGISTER_TYPE(ShowAnimation);
