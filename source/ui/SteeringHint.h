#pragma once

#include <map>

#include "engine/scene/Component.h"

// Shows players how to steer, and disappears once they have steered.
class SteeringHint : public Component {
 public:
  float way = 0.08f;  // how far a finger must move to the side to hide the hint, as a fraction of the screen's height

  void OnUpdate() override;
  static void Describe(Type<SteeringHint>& type) { type.Field("way", &SteeringHint::way); }

 private:
  std::map<int, float> begins;  // for each finger: the x coordinate at which it touched the screen, in pixels
};
