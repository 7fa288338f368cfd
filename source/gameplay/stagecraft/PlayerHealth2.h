#pragma once

#include <vector>

#include "engine/ui/Text.h"
#include "stage/DoTrigger.h"

// What happens while the counter is between the two, both included.
struct PlayerHealthChange {
  int minHealth = 0, maxHealth = 0;
  Ref<DoTrigger> animationTrigger;

  static void Describe(Type<PlayerHealthChange>& type);
};

// A second health, which a stage may have besides the usual one and which only its animations change. At 0 the song is lost
// as well.
class PlayerHealth2 : public Component {
 public:
  static inline Ref<PlayerHealth2> ins;  // that of the present stage

  int maxHealth = 20;
  int currentHealth = 20;
  std::vector<PlayerHealthChange> listHealthChangeTrigger;  // all that hold the new value fire at each change
  Ref<Text> txtCurrentHealth;                               // says what can be lost before the last one

  void Change(int delta);  // this and the next only while the song plays
  void SetHP(int value);
  void RecoverFull();

  void OnStart() override;
  static void Describe(Type<PlayerHealth2>& type);

 private:
  void Take(int value);
  void RefreshHealth();
};
