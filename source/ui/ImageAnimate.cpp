#include "ui/ImageAnimate.h"

#include "engine/Engine.h"
#include "engine/ui/Graphic.h"

void ImageAnimate::OnStart() {
  uiImage = Object().Get<Image>();
  sceneSprite = Object().Get<SpriteRenderer>();
  if (autoPlay) Play();
}

void ImageAnimate::Play() {
  timer = 0;
  currentIndex = 0;
  isPlaying = true;
}

void ImageAnimate::Stop() {
  isPlaying = false;
  if (spriteList.empty()) return;
  currentIndex = static_cast<int>(spriteList.size()) - 1;
  UpdateSprite(currentIndex);
}

void ImageAnimate::UpdateSprite(int index) {
  const Ref<Sprite>& sprite = spriteList.at(static_cast<size_t>(index) % spriteList.size());
  if (uiImage) uiImage->sprite = sprite;
  if (sceneSprite) sceneSprite->sprite = sprite;
}

void ImageAnimate::OnUpdate() {
  const int count = static_cast<int>(spriteList.size());
  if (count == 0 || timeChange <= 0 || !isPlaying || (!isLoop && currentIndex > count)) return;
  timer += engine->clock.delta;
  if (timer <= timeChange) return;
  timer -= timeChange;
  UpdateSprite(currentIndex++);
  if (!isLoop && currentIndex >= count) isPlaying = false;
}

void ImageAnimate::Describe(Type<ImageAnimate>& type) {
  type.Field("spriteList", &ImageAnimate::spriteList)
      .Field("timeChange", &ImageAnimate::timeChange)
      .Field("isLoop", &ImageAnimate::isLoop)
      .Field("autoPlay", &ImageAnimate::autoPlay);
}
REGISTER_TYPE(ImageAnimate);
