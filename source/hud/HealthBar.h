#pragma once

#include "engine/ui/Controls.h"
#include "engine/ui/Text.h"

class Character;
class MapData;

// The player's health, and the bar that both singers pull at. The modes' bars replace what hits and misses do, or what is
// seen of it. Whatever changes the health ends with UpdateBar.
class HealthBar : public Component {
 public:
  static inline Ref<HealthBar> ins;  // that of the running song

  float currentHealth = 30;  // 0 to MAX_HEALTH
  Ref<Image> fillImage;      // the opponent's part
  Ref<Slider> iconSlider;    // carries the two faces; its value is the player's part
  Ref<Image> myIcon, opIcon;
  Ref<Text> txtHealth;
  Event<> onDie;                            // each time a decrease leaves nothing
  float MAX_HEALTH = 0;                     // of this stage
  Ref<Image> myHealthImage, opHealthImage;  // take the colours of the singers

  virtual void Decrease(float amount, int minimum);  // never takes the health below the minimum, nor lifts it up to there
  virtual void Decrease(float amount) { Decrease(amount, 0); }
  virtual void Increase(int count);
  virtual void UpdateBar();

  // Unless something protects the player. Below 0 it heals: stages do that.
  void DecreaseHP(float amount);
  float undyingUntil = -100;          // nothing is lost before this song time
  static inline bool notDie = false;  // for developers
  bool IsUnDying() const;

  void Reset(MapData& map);  // half full
  void SetPlayerHealth(float value);
  void RefillFull() { SetPlayerHealth(MAX_HEALTH); }

  static void Describe(Type<HealthBar>& type);

 protected:
  bool ShowShare(float mine);  // false: nobody stands on the stage

 private:
  Ref<MapData> stage;

  void ShowFaces(float share, const Character& mine, const Character& opponent);
};

// For songs that nobody can lose: health is counted, but the bar never moves.
class CharacterTestHealthBar : public HealthBar {
 public:
  void UpdateBar() override {}
};
