#include "ui/ImageScaleTick.h"

#include "engine/motion/Tween.h"

void ImageScaleTick::Tick(int) {
  Object().scale = {baseScale, 0};
  TweenScale(Object(), {scale, 0}, time).SetId(*this).OnEnd(this, [this] {
    TweenScale(Object(), {baseScale, 0}, time).SetId(*this);
  });
}

// Restores the original size, because OnEnable will save the current size as the original one.
void ImageScaleTick::OnDisable() {
  KillTweens(*this);
  Object().scale = {baseScale, 1};
}

void ImageScaleTick::Describe(Type<ImageScaleTick>& type) {
  type.Field("scale", &ImageScaleTick::scale).Field("time", &ImageScaleTick::time);
}
REGISTER_TYPE(ImageScaleTick);
