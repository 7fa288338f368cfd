#pragma once

#include <vector>

#include "engine/ui/Graphic.h"

// A number in pictures of digits, as high as its element, in its middle.
class PictureNumber : public Component {
 public:
  std::vector<Ref<Sprite>> digits;  // 0 to 9
  Ref<Sprite> comma;                // none: the number is not grouped
  float spacing = 0;                // between them, in heights

  void Set(int number);
  void CountUpTo(int number, float seconds);
  int Number() const { return shown; }

  static void Describe(Type<PictureNumber>& type);

 private:
  std::vector<Ref<Sprite>> Pictures(int number) const;

  std::vector<Ref<Image>> places;
  int shown = 0;
};
