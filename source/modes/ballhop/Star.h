#pragma once

#include "engine/scene/SceneObject.h"

// A star that vanishes in a flash when an object with the tag "Player" touches it. It needs a SolidCollider.
class Star : public Component {
 public:
  Ref<SceneObject> collectedEffect;  // template of the flash, which stays for 3 seconds

  void OnContact(Component& other) override;
  static void Describe(Type<Star>& type) { type.Field("collectedEffect", &Star::collectedEffect); }
};
