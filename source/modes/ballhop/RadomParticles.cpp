#include "modes/ballhop/RadomParticles.h"

#include "engine/Engine.h"

REGISTER_TYPE(RadomParticles);

void RadomParticles::OnWake() {
  if (!gos.empty()) engine->random.Pick(gos)->Show();
}
