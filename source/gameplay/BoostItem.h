#pragma once

#include "engine/ui/Text.h"
#include "state/ActiveBoosts.h"

// On a button: gives a boost for the next song in return for an advertisement, and shows whether it has been given.
class BoostItem : public Component {
 public:
  BoostType boostType = BoostType::Health;
  Ref<SceneObject> gInUse;  // the mark
  Ref<Text> txtInfo;        // by how much the boost multiplies, where it does

  void OnBtnClick();
  static void OnActive(BoostType type);
  void ShowInUse();

  void OnStart() override;
  static void Describe(Type<BoostItem>& type);
};
