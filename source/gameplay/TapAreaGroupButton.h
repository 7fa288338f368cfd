#pragma once

#include "engine/scene/SceneObject.h"

// Two groups of buttons, one for the left lanes and one for the right. Each is shown while a pair of notes approaches on its
// side.
class TapAreaGroupButton : public Component {
 public:
  static inline Ref<TapAreaGroupButton> ins;  // null in scenes without these buttons

  Ref<SceneObject> groupButtonLeft, groupButtonRight;

  void SetGroupLeftActive(bool active) { groupButtonLeft->SetActive(active); }
  void SetGroupRightActive(bool active) { groupButtonRight->SetActive(active); }

  void OnWake() override;
  static void Describe(Type<TapAreaGroupButton>& type);
};
