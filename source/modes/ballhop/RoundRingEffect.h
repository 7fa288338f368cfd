#pragma once

#include "engine/draw/SpriteRenderer.h"

class Pool;

// A ripple where the ball lands. It grows and fades, and its object is then reused.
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
