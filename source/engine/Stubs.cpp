// Holds the places of modules that are on their way. Whoever builds one removes its lines here.
#include "engine/outside/Outside.h"
#include "engine/touch/Colliders.h"
#include "engine/touch/Input.h"
#include "engine/ui/Layout.h"
struct Outside::Queue {};
Outside::Outside(const EngineSettings&) {}
Outside::~Outside() = default;
void Outside::Step() {}
void Contacts::Step() {}
void Input::Step() {}
void UpdateLayout(SceneObject&) {}
