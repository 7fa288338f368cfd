#pragma once

#include "engine/scene/SceneObject.h"

// Two groups of buttons, each shown while notes come in pairs on its side.
class TapAreaGroupButton : public Component {
 public:
  static inline Ref<TapAreaGroupButton> ins;  // nothing in a scene without them

  Ref<SceneObject> groupButtonLeft, groupButtonRight;

  void SetGroupLeftActive(bool active) { groupButtonLeft->SetActive(active); }
  void SetGroupRightActive(bool active) { groupButtonRight->SetActive(active); }

  void OnWake() override;
  static void Describe(Type<TapAreaGroupButton>& type);
};
