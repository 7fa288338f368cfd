#include "ui/ImageAnimate.h"

#include "engine/Engine.h"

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
  currentIndex = static_cast<int>(spriteList.size()) - 1;
  UpdateSprite(currentIndex);
}

void ImageAnimate::UpdateSprite(int index) {
  if (spriteList.empty()) return;
  const Ref<Sprite>& sprite = spriteList.at(static_cast<size_t>(index) % spriteList.size());
  if (uiImage) uiImage->sprite = sprite;
  if (sceneSprite) sceneSprite->sprite = sprite;
}

void ImageAnimate::OnUpdate() {
  const int count = static_cast<int>(spriteList.size());
  if (!isPlaying || count == 0 || timeChange <= 0 || (!isLoop && currentIndex > count)) return;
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
      .Field("autoPlay", &ImageAnimate::autoPlay)
      .Action("Play", &ImageAnimate::Play)
      .Action("Stop", &ImageAnimate::Stop);
}
REGISTER_TYPE(ImageAnimate);
