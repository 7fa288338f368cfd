#pragma once

#include "engine/scene/SceneObject.h"

// Follows its target at the distance that the scene gives it, softly.
class CameraFollow : public Component {
 public:
  Ref<SceneObject> target;
  float smoothTime = 0.5f;

  void OnWake() override { offset = Object().WorldPosition() - target->WorldPosition(); }
  void OnLateUpdate() override;
  static void Describe(Type<CameraFollow>& type) {
    type.Field("target", &CameraFollow::target).Field("smoothTime", &CameraFollow::smoothTime);
  }

 private:
  glm::vec3 offset{0}, velocity{0};
};
