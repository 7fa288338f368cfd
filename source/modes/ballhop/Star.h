#pragma once

#include "engine/scene/SceneObject.h"

// Vanishes in a flash when the ball touches it: whatever is tagged "Player". It needs a SolidCollider.
class Star : public Component {
 public:
  Ref<SceneObject> collectedEffect;  // a template; lies on the ground for a while

  void OnContact(Component& other) override;
  static void Describe(Type<Star>& type) { type.Field("collectedEffect", &Star::collectedEffect); }
};
