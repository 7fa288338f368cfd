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
  int order = 0;                   // one order for sprites and canvases alike; more is in front
  glm::vec2 size{0};               // world units; zero: as large as the picture. One with a border keeps its corners
  MaskMode mask = MaskMode::NONE;  // drawn everywhere, only where a SpriteMask is, or only where none is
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

// A rectangle of the world that sprites with a mask mode are cut by.
class SpriteMask : public Component {
 public:
  glm::vec2 size{1};  // world units, around the object's position

  static void AddAll(DrawList& list);  // those that are active

  void OnEnable() override;
  void OnDisable() override;
  static void Describe(Type<SpriteMask>& type);
};
