#pragma once

#include "engine/draw/DrawList.h"
#include "engine/draw/Drawable.h"
#include "engine/draw/Material.h"
#include "engine/draw/Sprite.h"

// A picture in the world, placed by its pivot.
class SpriteRenderer : public Drawable {
 public:
  Ref<Sprite> sprite;
  Color color;
  int order = 0;      // sprites and canvases with a higher order are in front of those with a lower one
  glm::vec2 size{0};  // in world units; 0: the picture's own size
  MaskMode mask = MaskMode::NONE;
  Ref<Material> material;

  glm::vec2 Size() const;  // in world units, before scaling
  struct Bounds {
    glm::vec2 least, most;
  };
  Bounds WorldBounds() const;

  void OnDraw(DrawList& list, const glm::mat4& toWorld) override;
  static void Describe(Type<SpriteRenderer>& type);

 private:
  Ref<Sprite> seen;
};

// A rectangle in the world. A sprite's `mask` says whether the sprite is only drawn inside such rectangles, or only outside.
class SpriteMask : public Component {
 public:
  glm::vec2 size{1};  // in world units, centred on the object

  static void AddAllMasks(DrawList& list);  // only adds active masks

  void OnEnable() override;
  void OnDisable() override;
  static void Describe(Type<SpriteMask>& type);
};
