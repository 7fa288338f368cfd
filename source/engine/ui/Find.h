#pragma once

#include <glm/vec2.hpp>
#include <string>
#include <vector>

class SceneObject;
class Touchable;

// For whoever plays the game from outside: finds what a player would see, and where to put a finger on it.

// What shows this text, or is called so, or has this path ("a/b/c"): active, on the screen and not cut away. A button is
// found by its text. Of several, one that a finger can reach goes before one that is covered. Null when there is none.
SceneObject* FindShown(const std::string& nameTextOrPath);

glm::vec2 ScreenMiddle(const SceneObject& object);  // of the part of it that can be seen

bool IsReached(const Touchable& control);  // a finger could use it now
bool IsAnyControlReached();
std::vector<const Touchable*> ReachedControls();
