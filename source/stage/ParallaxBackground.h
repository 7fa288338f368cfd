#pragma once

#include <glm/vec3.hpp>

#include "engine/scene/Component.h"

// A layer of the stage that moves more or less than the stage does when the view turns to a singer. What is far away goes
// against the movement: at -1 it stands still.
class ParallaxBackground : public Component {
 public:
  float parallaxEffectMultiplier = 0;  // what is added to the layer's own movement, as a part of the stage's

  void OnStart() override { Track(); }
  void OnLateUpdate() override;
  static void Describe(Type<ParallaxBackground>& type);

 private:
  void Track();

  Ref<SceneObject> trackedTransform;
  glm::vec3 lastTrackedPosition{0};
};
