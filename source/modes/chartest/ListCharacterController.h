#pragma once

#include "audio/BPMTick.h"

// The list of all singers that players can try out.
class ListCharacterController : public Component {
 public:
  Ref<SceneObject> itemTemplate, container;
  Ref<BPMTick> music;  // gives the beat to which the singers move

  // Creates an item for each singer, which shows whether the singer is locked. SelectCharacterController has already
  // unlocked the singers that are free from the start.
  void OnStart() override;
  static void Describe(Type<ListCharacterController>& type);
};
