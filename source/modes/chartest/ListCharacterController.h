#pragma once

#include "audio/BPMTick.h"

// Everybody who can be tried out, one item each.
class ListCharacterController : public Component {
 public:
  Ref<SceneObject> itemTemplate, container;
  Ref<BPMTick> music;  // they idle to it

  void OnStart() override;  // after the screen's controller, which has unlocked the first of them
  static void Describe(Type<ListCharacterController>& type);
};
