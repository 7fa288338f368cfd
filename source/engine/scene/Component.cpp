#include "engine/scene/Component.h"

#include "engine/Engine.h"
#include "engine/scene/World.h"

Component::~Component() = default;

std::string Component::Path() const { return fmt::format("{} ({})", object->Path(), info->name); }

void Component::SetEnabled(bool enabled) {
  if (isEnabled == enabled) return;
  isEnabled = enabled;
  if (object->IsInScene()) engine->world.Refresh({*this});
}

RunningRoutine Component::Run(Routine routine) { return engine->routines.Start(*this, std::move(routine)); }
void Component::StopRoutines() { engine->routines.StopAllOf(*this); }

void Component::Destroy() { engine->world.DestroyLater(*this); }
void Component::DestroyNow() { engine->world.DestroyNow(*this); }
