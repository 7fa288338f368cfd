#pragma once

#include "core/Singleton.h"

// Shakes a node for some time, less and less. Otherwise it holds the node where it was: give it one that nothing else moves.
class CameraShake : public Singleton<CameraShake> {
 public:
  Ref<SceneObject> camTransform;  // nothing: the camera
  float shakeDuration = 0;        // what is left, in seconds
  float shakeAmount = 0.7f;       // units for each second that is left
  float decreaseFactor = 1;

  void Shake(float duration) { shakeDuration = duration; }

  void OnWake() override;
  void OnEnable() override { restPosition = camTransform->position; }
  void OnUpdate() override;
  static void Describe(Type<CameraShake>& type);

 private:
  glm::vec3 restPosition{0};
};
