#pragma once

#include <glm/vec3.hpp>

#include "engine/scene/Component.h"

// A layer of the stage that moves at its own speed when the view turns to a singer, which gives an impression of depth.
//
// If parallaxEffectMultiplier is 0, the layer moves as far as the rest of the stage. If it is -1, the layer stands still.
// Distant layers have a value in between, so they move less than the rest.
class ParallaxBackground : public Component {
 public:
  float parallaxEffectMultiplier = 0;  // 0: moves like the rest of the stage; -1: stands still

  void OnStart() override { Track(); }
  void OnLateUpdate() override;
  static void Describe(Type<ParallaxBackground>& type);

 private:
  void Track();

  Ref<SceneObject> trackedTransform;
  glm::vec3 lastTrackedPosition{0};
};
