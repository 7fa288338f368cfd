#pragma once

#include "engine/draw/Drawable.h"
#include "engine/draw/Material.h"
#include "engine/draw/Sprite.h"

// The road of the ball-hopping mode: moonlight on the water, between two rows of corks. It has no end.
class MoonRoad : public Drawable {
 public:
  Ref<SceneObject> eye;  // the viewer; the road is drawn ahead of it
  Ref<Sprite> cork;
  float halfWidth = 6;
  Ref<Material> light;  // colours: _NearWater and _FarWater for the water, _NearLight and _FarLight for the road
  int order = 0;

  void OnDraw(DrawList& list, const glm::mat4& toWorld) override;
  static void Describe(Type<MoonRoad>& type);

 private:
  void AddStrips(DrawList& list, float half, Color near, Color far) const;
  void AddDashes(DrawList& list) const;
  void AddCorks(DrawList& list) const;
};
