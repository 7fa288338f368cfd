#pragma once

#include "hud/HealthBar.h"

// Nobody has health in a duel: both pull at one bar, and it shows who pulls harder. Hits and misses reach it through the
// match alone. Its scene draws it for a first player who sits at the upper end; for one below it turns over.
class TwoBoppelHealthBar : public HealthBar {
 public:
  Ref<Text> txtOpponentHealth, txtPlayerHealth;  // their shares
  Ref<SceneObject> drum;                         // rolls along the bar, towards whoever loses

  void Decrease(float, int) override {}
  void Decrease(float) override {}
  void Increase(int) override {}
  void UpdateBar() override {}

  void UpdateBar(float balance);  // the first player's share
  void UpdateHealthText(float balance);

  void OnStart() override;
  void OnLateUpdate() override;
  static void Describe(Type<TwoBoppelHealthBar>& type);
};
