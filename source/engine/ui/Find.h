#pragma once

#include <glm/vec2.hpp>
#include <string>
#include <vector>

class SceneObject;
class Touchable;

// Finds what is visible, and where to touch it. Mainly for tests and rehearsals (scripted runs of the game).

// Finds an object by its text, name or path ("a/b/c"); null if there is none. It must be active, on the screen and not
// clipped away. A button is found by its text. Of several objects, one that a finger can reach comes first.
SceneObject* FindVisible(const std::string& nameTextOrPath);

glm::vec2 VisibleMiddle(const SceneObject& object);  // in pixels

bool IsReachable(const Touchable& control);  // whether a finger could use it now
bool IsAnyControlReachable();
std::vector<const Touchable*> ReachableControls();
