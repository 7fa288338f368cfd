#pragma once

#include <map>

#include "engine/scene/Component.h"

// Shows how to steer, until a finger has done it.
class SteeringHint : public Component {
 public:
  float way = 0.08f;  // to the side, as a part of the screen's height

  void OnUpdate() override;
  static void Describe(Type<SteeringHint>& type) { type.Field("way", &SteeringHint::way); }

 private:
  std::map<int, float> begins;  // where each finger came down
};
