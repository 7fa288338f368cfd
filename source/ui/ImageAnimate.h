#pragma once

#include <vector>

#include "engine/draw/SpriteRenderer.h"
#include "engine/ui/Graphic.h"

// Plays a list of pictures on the Image or SpriteRenderer of the same object. It advances by one picture a frame at most, so
// none is skipped.
class ImageAnimate : public Component {
 public:
  std::vector<Ref<Sprite>> spriteList;  // may be replaced while the animation plays
  float timeChange = 0;                 // seconds for each picture; 0: the picture never changes
  bool isLoop = true;
  bool autoPlay = true;

  void Play();  // plays from the beginning; the first picture appears after `timeChange`
  void Stop();  // stops, and shows the last picture of the list
  void UpdateSprite(int index);

  void OnStart() override;
  void OnUpdate() override;
  static void Describe(Type<ImageAnimate>& type);

 private:
  Ref<Image> uiImage;
  Ref<SpriteRenderer> sceneSprite;
  float timer = 0;
  int currentIndex = 0;  // index of the next picture; keeps growing when the list repeats
  bool isPlaying = false;
};
