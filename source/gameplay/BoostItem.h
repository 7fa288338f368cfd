#pragma once

#include "engine/ui/Text.h"
#include "gameplay/ActiveBoosts.h"

// Offers a boost for the next song, in return for an advertisement. It belongs beside a button.
class BoostItem : public Component {
 public:
  Ref<SceneObject> gInUse;  // shown while the boost is active
  Ref<Text> txtInfo;        // by how much it changes things, where that is a number
  BoostType boostType = BoostType::Health;

  void OnBtnClick();
  void OnActive();
  void HideInUse();

  void OnStart() override;
  static void Describe(Type<BoostItem>& type);
};
