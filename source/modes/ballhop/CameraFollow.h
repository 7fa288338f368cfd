#pragma once

#include "engine/scene/SceneObject.h"

// Follows its target at the distance that the scene gives it, softly; in each direction a part of its way.
class CameraFollow : public Component {
 public:
  Ref<SceneObject> target;
  float smoothTime = 0.5f;
  glm::vec3 part{1};

  void OnWake() override { offset = Object().WorldPosition() - target->WorldPosition() * part; }
  void OnLateUpdate() override;
  static void Describe(Type<CameraFollow>& type) {
    type.Field("target", &CameraFollow::target)
        .Field("smoothTime", &CameraFollow::smoothTime)
        .Field("part", &CameraFollow::part);
  }

 private:
  glm::vec3 offset{0}, velocity{0};
};
