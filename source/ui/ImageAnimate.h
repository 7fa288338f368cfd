#pragma once

#include <vector>

#include "engine/draw/SpriteRenderer.h"

class Image;

// Shows its pictures one after another, on the image or the sprite beside it.
class ImageAnimate : public Component {
 public:
  std::vector<Ref<Sprite>> spriteList;
  float timeChange = 0;  // seconds for each
  bool isLoop = true;
  bool autoPlay = true;

  void Play();  // from the beginning
  void Stop();  // on the last picture
  void UpdateSprite(int index);

  void OnStart() override;
  void OnUpdate() override;
  static void Describe(Type<ImageAnimate>& type);

 private:
  Ref<Image> uiImage;
  Ref<SpriteRenderer> sceneSprite;
  float timer = 0;
  int currentIndex = 0;
  bool isPlaying = false;
};
