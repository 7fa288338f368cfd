#pragma once

#include <vector>

#include "engine/ui/Graphic.h"

// A number made of digit pictures, centred in its element and as high as the element.
class PictureNumber : public Component {
 public:
  std::vector<Ref<Sprite>> digits;  // 0 to 9
  Ref<Sprite> comma, point;         // the separators of groups of digits; null: the number is not grouped
  float spacing = 0;                // gap between the pictures, as a fraction of their height

  void Set(int number);
  void CountUpTo(int number, float seconds);
  int Number() const { return shown; }

  static void Describe(Type<PictureNumber>& type);

 private:
  std::vector<Ref<Sprite>> Pictures(int number) const;

  std::vector<Ref<Image>> places;
  int shown = 0;
};
