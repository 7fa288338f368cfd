#pragma once

#include <vector>

#include "engine/ui/Text.h"
#include "stage/DoTrigger.h"

// Fires a trigger whenever PlayerHealth2 changes to a value from minHealth to maxHealth, both included.
struct PlayerHealthChange {
  int minHealth = 0, maxHealth = 0;
  Ref<DoTrigger> animationTrigger;

  static void Describe(Type<PlayerHealthChange>& type);
};

// A second health value that a stage can give the player, in addition to the one in the health bar. Only the stage's
// animations change it, not hits and misses. When it reaches 0, the song is lost; a revival refills it.
class PlayerHealth2 : public Component {
 public:
  static inline Ref<PlayerHealth2> ins;  // null if the stage only uses the normal health bar

  int maxHealth = 20;
  int currentHealth = 20;
  std::vector<PlayerHealthChange> listHealthChangeTrigger;
  Ref<Text> txtCurrentHealth;  // shows how much health can be lost before the song is lost: one less than currentHealth

  // Change and SetHP only work while the song plays.
  void Change(int delta);
  void SetHP(int value);
  void RecoverFull();

  void OnStart() override;
  static void Describe(Type<PlayerHealth2>& type);

 private:
  void Take(int value);
  void RefreshHealth();
};
