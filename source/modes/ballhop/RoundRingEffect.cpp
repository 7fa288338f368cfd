#include "modes/ballhop/RoundRingEffect.h"

#include "engine/motion/Tween.h"
#include "modes/ballhop/Pool.h"

void RoundRingEffect::Init(Pool& ringPool, Color color) {
  const auto foam = [](float tint) { return 0.7f + 0.3f * tint; };
  pool = ringPool;
  sprite->color = {foam(color.r), foam(color.g), foam(color.b), color.a};
}

void RoundRingEffect::OnEnable() {
  constexpr float SIZE = 7;
  SceneObject& ring = Object();
  KillTweens(ring);
  ring.scale = glm::vec3(0);
  TweenScale(ring, SIZE, time);
  TweenFloat(
      *sprite, [this] { return sprite->color.a; }, [this](float a) { sprite->color.a = a; }, 0, time)
      .SetId(ring)
      .OnEnd(this, [this] {
        if (pool) pool->ReturnItem(Object(), false);
      });
}

void RoundRingEffect::Describe(Type<RoundRingEffect>& type) {
  type.Field("time", &RoundRingEffect::time).Field("sprite", &RoundRingEffect::sprite);
}
REGISTER_TYPE(RoundRingEffect);
