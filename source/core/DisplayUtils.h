#pragma once

#include "engine/scene/SceneObject.h"
#include "engine/ui/Graphic.h"

class ScrollView;

namespace DisplayUtils {

// Sets the height of the image to match the proportions of its picture. The width stays.
void FitHeightToSprite(Image& image);
// Shows a picture in its own proportions. If `icon` is null, hides the image, which would otherwise be a white box.
void ShowIcon(Image& image, const Ref<Sprite>& icon);

// Scrolls the view horizontally to `part`: 0 is its left end, 1 its right end.
void ScrollTo(ScrollView& view, float part, float seconds);
// Scrolls the view horizontally until `element` is in the middle, or as close to it as possible.
void ScrollTo(ScrollView& view, const SceneObject& element);

// Makes an object a child of `parent`. If the object's anchors span the whole parent, the object is resized to fill it.
SceneObject& PlaceAt(SceneObject& object, glm::vec3 position, glm::vec3 scale, SceneObject* parent, bool keepWorld);

SceneObject& InstantiateAt(const SceneObject& original, SceneObject* parent, glm::vec3 position = {},
                           glm::vec3 scale = glm::vec3(1), bool keepWorld = true);

template <class T>
T* InstantiateAt(const SceneObject& original, SceneObject* parent, glm::vec3 position = {}, glm::vec3 scale = glm::vec3(1),
                 bool keepWorld = true) {
  return InstantiateAt(original, parent, position, scale, keepWorld).Get<T>();
}

}  // namespace DisplayUtils
