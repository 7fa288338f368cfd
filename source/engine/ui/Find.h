#pragma once

#include <glm/vec2.hpp>
#include <string>
#include <vector>

class SceneObject;
class Touchable;

// Finds what is visible, and where to touch it. Mainly for tests and rehearsals (scripted runs of the game).

// Finds a visible object (active, on the screen, not clipped away) by its text, name or path ("a/b/c"); null: none. The text
// of a button finds the button. If several objects match, prefers one that a finger can reach.
SceneObject* FindVisible(const std::string& nameTextOrPath);

glm::vec2 VisibleMiddle(const SceneObject& object);  // in pixels

bool IsReachable(const Touchable& control);  // whether a finger could use the control now
bool IsAnyControlReachable();
std::vector<const Touchable*> ReachableControls();
