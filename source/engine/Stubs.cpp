// Holds the places of modules that are on their way. Whoever builds one removes its lines here.
#include "engine/touch/Colliders.h"
#include "engine/touch/Input.h"
#include "engine/ui/Layout.h"
void Contacts::Step() {}
void Input::Step() {}
void UpdateLayout(SceneObject&) {}
