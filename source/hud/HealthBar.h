#pragma once

#include "engine/ui/Controls.h"
#include "engine/ui/Graphic.h"

class MapData;

// The player's health, between 0 and a most, and the bar that both singers pull at.
class HealthBar : public Component {
 public:
  float currentHealth = 30;
  float MAX_HEALTH = 0;  // of this stage
  Ref<Slider> iconSlider;
  Ref<Image> myHealthImage, opHealthImage;
  Event<> onDie;  // each time a decrease leaves nothing

  void Reset(const MapData& map);
  virtual void Decrease(float amount, int minimum);
  virtual void Decrease(float amount) { Decrease(amount, 0); }
  virtual void Increase(int count);
  void SetPlayerHealth(float value);
  virtual void UpdateBar() {}

  static void Describe(Type<HealthBar>& type);
};
