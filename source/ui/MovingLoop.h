#pragma once

#include "engine/scene/SceneObject.h"

// Small things that move by themselves.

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

class RotationLoop : public Component {
 public:
  float timePerLoop = 10;  // seconds

  void OnStart() override;
  static void Describe(Type<RotationLoop>& type);
};

// Is shaken now and then, always after the same pause.
class ShakeRandom : public Component {
 public:
  float minTime = 3, maxTime = 6;  // the pause, in seconds: one between these
  float timeShake = 1;
  glm::vec3 strengthRotate{0, 0, 70};  // degrees

  void OnStart() override;
  static void Describe(Type<ShakeRandom>& type);
};
