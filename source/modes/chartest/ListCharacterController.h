#pragma once

#include "audio/BPMTick.h"

// The list of all singers that players can try out.
class ListCharacterController : public Component {
 public:
  Ref<SceneObject> itemTemplate, container;
  Ref<BPMTick> music;  // the singers move to its beat

  // Creates the items, which show whether their singer is locked. The screen's controller starts earlier, so the first
  // singer is already unlocked.
  void OnStart() override;
  static void Describe(Type<ListCharacterController>& type);
};
