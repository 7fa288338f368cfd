#pragma once

#include "core/Singleton.h"

// Shakes an object, ever more weakly until the time is up. When no shake is running, it sets the object back to its resting
// place in every frame, so nothing else can move that object.
class CameraShake : public Singleton<CameraShake> {
 public:
  Ref<SceneObject> camTransform;  // null: the main camera
  float shakeDuration = 0;        // seconds left
  float shakeAmount = 0.7f;       // the object stays within shakeAmount * shakeDuration world units of its resting place
  float decreaseFactor = 1;

  void Shake(float duration) { shakeDuration = duration; }

  void OnWake() override;
  void OnEnable() override { restPosition = camTransform->position; }
  void OnUpdate() override;
  static void Describe(Type<CameraShake>& type);

 private:
  glm::vec3 restPosition{0};
};
