#include "ui/SoftChange.h"

#include "engine/Engine.h"
#include "engine/draw/Screen.h"
#include "ui/SceneLoading.h"

// Doesn't fade behind the loading screen, where nobody would see it.
void SoftChange::Fade(bool isWanted) {
  if (isWanted && !SceneLoading::IsCovering()) engine->screen.Dissolve();
}

void SoftChange::Describe(Type<SoftChange>& type) {
  type.Field("fadesIn", &SoftChange::fadesIn).Field("fadesOut", &SoftChange::fadesOut);
}
REGISTER_TYPE(SoftChange);
