#pragma once

#include "engine/scene/SceneObject.h"
#include "engine/ui/Graphic.h"

namespace DisplayUtils {

// The image keeps its width and takes the height that its picture asks for.
void FitHeightToSprite(Image& image);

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
