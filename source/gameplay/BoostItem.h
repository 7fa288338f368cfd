#pragma once

#include "engine/ui/Text.h"
#include "state/ActiveBoosts.h"

// Makes a button offer a boost for the next song in return for watching an advertisement, and shows whether the boost is
// active.
class BoostItem : public Component {
 public:
  BoostType boostType = BoostType::Health;
  Ref<SceneObject> gInUse;  // shown while the boost is active
  Ref<Text> txtInfo;        // shows the boost's factor, like "x2", if it has one

  void OnBtnClick();
  static void OnActive(BoostType type);
  void ShowInUse();

  void OnStart() override;
  static void Describe(Type<BoostItem>& type);
};
