#pragma once

#include "engine/ui/Controls.h"
#include "engine/ui/Text.h"

class Character;
class MapData;

// The player's health, and the bar that shows it as a contest between the two singers. Modes derive their own bars, to
// change what hits and misses do or how the bar looks. Every change of the health ends with UpdateBar.
class HealthBar : public Component {
 public:
  static inline Ref<HealthBar> ins;  // the bar of the running song

  float currentHealth = 30;  // 0 to MAX_HEALTH
  Ref<Image> fillImage;      // the opponent's part of the bar
  Ref<Slider> iconSlider;    // moves the two singers' icons along the bar; its value is the health, 0 (none) to 1 (full)
  Ref<Image> myIcon, opIcon;
  Ref<Text> txtHealth;
  Event<> onDie;                            // raised whenever a decrease leaves no health
  float MAX_HEALTH = 0;                     // the stage's maximum, including boosts
  Ref<Image> myHealthImage, opHealthImage;  // the two parts of the bar, in the colours of their singers

  virtual void Decrease(float amount, int minimum);  // stops at the minimum; health that is already lower stays as it is
  virtual void Decrease(float amount) { Decrease(amount, 0); }
  virtual void Increase(int count);
  virtual void UpdateBar();

  // Takes health from the player; a negative amount gives health. Does nothing while the player is protected.
  void DecreaseHP(float amount);
  float undyingUntil = -100;          // DecreaseHP takes no health before this song time
  static inline bool notDie = false;  // for developers: DecreaseHP never takes health
  bool IsUnDying() const;

  void Reset(MapData& map);  // sets the health to half of the maximum
  void SetPlayerHealth(float value);
  void RefillFull() { SetPlayerHealth(MAX_HEALTH); }

  static void Describe(Type<HealthBar>& type);

 protected:
  // Moves the bar to this health, from 0 (none) to 1 (full), and updates the icons of both singers. Returns false if there
  // is no stage yet.
  bool ShowShare(float mine);

 private:
  Ref<MapData> stage;
};

// For songs that can't be lost: health is counted, but the bar never moves.
class CharacterTestHealthBar : public HealthBar {
 public:
  void UpdateBar() override {}
};
