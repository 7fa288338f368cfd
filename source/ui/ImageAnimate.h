#pragma once

#include <vector>

#include "engine/draw/SpriteRenderer.h"
#include "engine/ui/Graphic.h"

// Shows its pictures one after another, on the image or the sprite beside it. It moves on by one picture a frame at most, so
// none is left out.
class ImageAnimate : public Component {
 public:
  std::vector<Ref<Sprite>> spriteList;  // may be replaced while it plays
  float timeChange = 0;                 // seconds for each; 0: it stands still
  bool isLoop = true;
  bool autoPlay = true;

  void Play();  // from the beginning; the first picture comes after `timeChange`
  void Stop();  // on the last picture
  void UpdateSprite(int index);

  void OnStart() override;
  void OnUpdate() override;
  static void Describe(Type<ImageAnimate>& type);

 private:
  Ref<Image> uiImage;
  Ref<SpriteRenderer> sceneSprite;
  float timer = 0;
  int currentIndex = 0;  // of the picture that comes next; runs on in a loop
  bool isPlaying = false;
};
