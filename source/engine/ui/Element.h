#pragma once

#include <glm/mat4x4.hpp>
#include <glm/vec2.hpp>
#include <glm/vec4.hpp>
#include <optional>

class SceneObject;

// Canvas elements as rectangles: their own one, and the one that they take up on the screen (left, bottom, right, top).

glm::mat4 ToScreen(const SceneObject& object);  // from its own coordinates to pixels, on a canvas or in the world
std::optional<glm::vec2> FromScreen(const SceneObject& object, glm::vec2 screen);  // nothing while it is seen edge on
bool IsInside(const SceneObject& element, glm::vec2 own);
glm::vec4 OnScreen(const SceneObject& element);
glm::vec4 Overlap(glm::vec4 a, glm::vec4 b);  // left > right or bottom > top when there is none

void SetExtent(SceneObject& element, glm::vec2 extent);  // whatever its anchors are
