#include "ui/SoftChange.h"

#include "engine/Engine.h"
#include "engine/draw/Screen.h"
#include "engine/ui/Element.h"
#include "ui/SceneLoading.h"

// Doesn't fade behind the loading screen, where nobody would see it.
void SoftChange::Fade(bool isWanted) const {
  if (!isWanted || SceneLoading::IsCovering()) return;
  engine->screen.Dissolve(area ? std::optional(ScreenRect(*area)) : std::nullopt);
}

void SoftChange::Describe(Type<SoftChange>& type) {
  type.Field("fadesIn", &SoftChange::fadesIn).Field("fadesOut", &SoftChange::fadesOut).Field("area", &SoftChange::area);
}
REGISTER_TYPE(SoftChange);
