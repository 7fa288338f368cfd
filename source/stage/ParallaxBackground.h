#pragma once

#include <glm/vec3.hpp>

#include "engine/scene/Component.h"

// A layer of the stage that moves at its own speed when the view turns to a singer, which gives an impression of depth.
//
// The layer is a part of the stage, and moves with it. This component also moves it by the stage's movement times
// parallaxEffectMultiplier: at 0 no further, at -1 all the way back, so that the layer stands still. Distant layers have a
// multiplier in between.
class ParallaxBackground : public Component {
 public:
  float parallaxEffectMultiplier = 0;  // added movement, as a fraction of the stage's movement

  void OnStart() override { Track(); }
  void OnLateUpdate() override;
  static void Describe(Type<ParallaxBackground>& type);

 private:
  void Track();

  Ref<SceneObject> trackedTransform;
  glm::vec3 lastTrackedPosition{0};
};
