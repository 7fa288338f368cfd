#include "ui/SoftChange.h"

#include "engine/Engine.h"
#include "engine/draw/Screen.h"
#include "ui/SceneLoading.h"

// Behind the loading picture there is nothing to see.
void SoftChange::Fade(bool isWanted) {
  if (isWanted && !SceneLoading::IsCovering()) engine->screen.Dissolve();
}

void SoftChange::Describe(Type<SoftChange>& type) {
  type.Field("fadesIn", &SoftChange::fadesIn).Field("fadesOut", &SoftChange::fadesOut);
}
REGISTER_TYPE(SoftChange);
