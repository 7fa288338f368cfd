#pragma once

#include "engine/draw/Drawable.h"
#include "engine/draw/Material.h"
#include "engine/draw/Sprite.h"

// Base class of images, texts and areas that take touches, on a canvas or in the world.
class Graphic : public Drawable {
 public:
  Color color;
  Ref<Material> material;
  bool takesTouches = true;  // true: a touch doesn't reach what lies beneath this graphic

  Color tint;  // multiplied with `color`; buttons use it to look pressed or disabled

  Color TintedColor() const;

  void OnWake() override;
  static void Describe(Type<Graphic>& type);
};

// A picture that fills its element. If the picture has a border, its corners aren't stretched.
class Image : public Graphic {
 public:
  enum class Fill { ALL, FROM_LEFT, FROM_RIGHT, FROM_BOTTOM, FROM_TOP, CLOCKWISE };

  Ref<Sprite> sprite;  // null: a plain rectangle
  bool keepsAspect = false;
  Fill fill = Fill::ALL;
  float amount = 1;  // how much of the image is visible, 0 to 1; ignored if `fill` is ALL

  void SetNativeSize();  // makes the element as large as the picture

  void OnDraw(DrawList& list, const glm::mat4& toWorld) override;
  static void Describe(Type<Image>& type);
};

template <>
inline constexpr EnumName<Image::Fill> ENUM_NAMES<Image::Fill>[] = {
    {Image::Fill::ALL, "all"},          {Image::Fill::FROM_LEFT, "left"},
    {Image::Fill::FROM_RIGHT, "right"}, {Image::Fill::FROM_BOTTOM, "bottom"},
    {Image::Fill::FROM_TOP, "top"},     {Image::Fill::CLOCKWISE, "clockwise"}};

// An invisible area that takes touches.
class TouchArea : public Graphic {
 public:
  void OnDraw(DrawList&, const glm::mat4&) override {}
};
