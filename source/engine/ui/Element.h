#pragma once

#include <glm/mat4x4.hpp>
#include <glm/vec2.hpp>
#include <glm/vec4.hpp>
#include <optional>

class SceneObject;

// Functions for the rectangles of canvas elements. `own` is a point in the element's local coordinates. A vec4 is a
// rectangle on the screen, in pixels: left, bottom, right, top.

glm::mat4 ToScreen(const SceneObject& object);  // from local coordinates to pixels, on a canvas or in the world
std::optional<glm::vec2> FromScreen(const SceneObject& object, glm::vec2 screen);  // empty if the object is seen edge-on
bool IsInside(const SceneObject& element, glm::vec2 own);
glm::vec4 ScreenRect(const SceneObject& element);
// Returns the area that two rectangles share. If they don't touch, the result has a negative width or height.
glm::vec4 Overlap(glm::vec4 a, glm::vec4 b);

void SetExtent(SceneObject& element, glm::vec2 extent);  // sets the element's size, whatever its anchors are
