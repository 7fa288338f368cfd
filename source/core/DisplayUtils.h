#pragma once

#include "engine/scene/SceneObject.h"
#include "engine/ui/Graphic.h"

class ScrollView;

namespace DisplayUtils {

// The image keeps its width and takes the height that its picture asks for.
void FitHeightToSprite(Image& image);

// Slides the content of a view sideways: to a part of its way, or until this element stands in the middle if there is room.
void SlideTo(ScrollView& view, float part, float seconds);
void SlideTo(ScrollView& view, const SceneObject& element);

// Puts an object below a parent. An element that is stretched over its whole parent fills it.
SceneObject& PlaceAt(SceneObject& object, glm::vec3 position, glm::vec3 scale, SceneObject* parent, bool keepWorld);

SceneObject& InstantiateAt(const SceneObject& original, SceneObject* parent, glm::vec3 position = {},
                           glm::vec3 scale = glm::vec3(1), bool keepWorld = true);

template <class T>
T* InstantiateAt(const SceneObject& original, SceneObject* parent, glm::vec3 position = {}, glm::vec3 scale = glm::vec3(1),
                 bool keepWorld = true) {
  return InstantiateAt(original, parent, position, scale, keepWorld).Get<T>();
}

}  // namespace DisplayUtils
