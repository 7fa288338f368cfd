#pragma once

#include "engine/draw/SpriteRenderer.h"

class Pool;

// A ripple that grows and fades wherever the ball comes down, and then goes back to its pool.
class RoundRingEffect : public Component {
 public:
  float time = 3;  // seconds
  Ref<SpriteRenderer> sprite;

  void Init(Pool& ringPool, Color color);

  void OnEnable() override;
  static void Describe(Type<RoundRingEffect>& type);

 private:
  Ref<Pool> pool;
};
