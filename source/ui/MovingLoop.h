#pragma once

#include "engine/scene/SceneObject.h"

// Swings its object from side to side. The middle of the movement is at x = 0 in the world, wherever the object was before.
// Each time the component is enabled, the movement starts at a random point.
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
