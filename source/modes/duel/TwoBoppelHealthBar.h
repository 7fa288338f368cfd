#pragma once

#include "hud/HealthBar.h"

// Shows which player of a duel is ahead, in place of the usual health bar. The balance of the DuelMatch sets this bar, so
// the functions that change the usual one do nothing. The bar is built for a first player at the top of the screen, and is
// turned over if the first player sits at the bottom.
class TwoBoppelHealthBar : public HealthBar {
 public:
  Ref<Text> txtOpponentHealth, txtPlayerHealth;  // each player's share of the bar: "0.00" to "1.00"
  Ref<SceneObject> drum;                         // a round icon that rolls along the bar, towards the player who is behind

  void Decrease(float, int) override {}
  void Decrease(float) override {}
  void Increase(int) override {}
  void UpdateBar() override {}

  void UpdateBar(float balance);  // how far the first player is ahead: 0 to 1, 0.5 for a tie
  void UpdateHealthText(float balance);

  void OnStart() override;
  void OnLateUpdate() override;
  static void Describe(Type<TwoBoppelHealthBar>& type);
};
