#pragma once

#include "engine/scene/SceneObject.h"

// Swings its object from side to side around the middle of the world (x = 0), wherever it was before. It starts at a random
// point each time it is enabled.
class MovingLoop : public Component {
 public:
  float range = 3;  // units to each side
  float speed = 2;  // radians a second

  void OnEnable() override;
  void OnUpdate() override;
  static void Describe(Type<MovingLoop>& type);

 protected:
  float CurrentOffset() const;

 private:
  float phase = 0;  // seconds
};

// A MovingLoop for elements of a canvas. They swing around their anchor.
class MovingLopUI : public MovingLoop {
 public:
  void OnUpdate() override;
};
