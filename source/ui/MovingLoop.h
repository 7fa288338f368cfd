#pragma once

#include "engine/scene/SceneObject.h"

// Swings from side to side about the middle of the world, wherever it stood. Each time it is shown it begins elsewhere.
class MovingLoop : public Component {
 public:
  float range = 3;  // to each side
  float speed = 2;  // radians a second

  void OnEnable() override;
  void OnUpdate() override;
  static void Describe(Type<MovingLoop>& type);

 protected:
  float CurrentOffset() const;

 private:
  float phase = 0;  // seconds
};

// The same on a canvas, about its anchor.
class MovingLopUI : public MovingLoop {
 public:
  void OnUpdate() override;
};
