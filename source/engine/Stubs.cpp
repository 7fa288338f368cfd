// Holds the places of modules that are on their way. Whoever builds one removes its lines here.
#include "engine/outside/Outside.h"
struct Outside::Queue {};
Outside::Outside(const EngineSettings&) {}
Outside::~Outside() = default;
void Outside::Step() {}
