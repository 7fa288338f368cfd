#pragma once

#include "engine/draw/Drawable.h"
#include "engine/draw/Material.h"
#include "engine/draw/Sprite.h"

// The road of light on the water. It has no end: dashes and corks stand at fixed places that come by again and again.
class MoonRoad : public Drawable {
 public:
  Ref<SceneObject> eye;
  Ref<Sprite> cork;
  float halfWidth = 6;
  Ref<Material> light;  // _NearWater and _FarWater, _NearLight and _FarLight on it, and _Haze at the horizon
  int order = 0;

  void OnDraw(DrawList& list, const glm::mat4& toWorld) override;
  static void Describe(Type<MoonRoad>& type);

 private:
  void AddStrips(DrawList& list, float half, Color near, Color far) const;
  void AddDashes(DrawList& list) const;
  void AddCorks(DrawList& list) const;
};
