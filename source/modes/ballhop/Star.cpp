#include "modes/ballhop/Star.h"

#include "core/DelayedCall.h"

REGISTER_TYPE(Star);

void Star::OnContact(Component& other) {
  constexpr float SECONDS = 3;
  if (other.Object().tag != "Player") return;
  SceneObject& effect = Instantiate(*collectedEffect, Object().Parent(), Object().WorldPosition());
  effect.rotation = {-90, 0, 0};
  RoutineFunction::Instance()->PlayAfterTime(SECONDS, [shown = Ref(effect)] {
    if (shown) shown->Destroy();
  });
  Object().Destroy();
}
