#include "hud/ShakeWhenKnocked.h"

#include "engine/motion/Tween.h"
#include "stage/KnockTrigger.h"

void ShakeWhenKnocked::OnStart() { KnockTrigger::onKnock.Add(this, &ShakeWhenKnocked::Jump); }

void ShakeWhenKnocked::Jump() {
  Punch(Object(), ShakenProperty::POSITION, seconds, {0, jump, 0});
  Punch(Object(), ShakenProperty::ROTATION, seconds, {0, 0, swing});
}

void ShakeWhenKnocked::Describe(Type<ShakeWhenKnocked>& type) {
  type.Field("seconds", &ShakeWhenKnocked::seconds)
      .Field("jump", &ShakeWhenKnocked::jump)
      .Field("swing", &ShakeWhenKnocked::swing);
}
REGISTER_TYPE(ShakeWhenKnocked);
