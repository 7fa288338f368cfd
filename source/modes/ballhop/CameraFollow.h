#pragma once

#include "engine/scene/SceneObject.h"

// Makes its object follow a target smoothly, and keeps the distance that the two had at the start of the scene. `part` sets
// how much of the target's movement the object follows on each axis: 0 for none, 1 for all.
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
