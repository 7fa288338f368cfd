#pragma once

#include "core/Singleton.h"

// Shakes an object, more and more weakly until the time is up. While no shake is running, nothing else can move the object,
// because it is set back to its resting place in every frame.
class CameraShake : public Singleton<CameraShake> {
 public:
  Ref<SceneObject> camTransform;  // null: the main camera
  float shakeDuration = 0;        // seconds left
  float shakeAmount = 0.7f;       // the object moves up to shakeAmount * shakeDuration world units from its resting place
  float decreaseFactor = 1;

  void Shake(float duration) { shakeDuration = duration; }

  void OnWake() override;
  void OnEnable() override { restPosition = camTransform->position; }
  void OnUpdate() override;
  static void Describe(Type<CameraShake>& type);

 private:
  glm::vec3 restPosition{0};
};
