#include "core/DisplayUtils.h"

namespace DisplayUtils {

void FitHeightToSprite(Image& image) {
  Box* box = image.Object().box.get();
  if (!box || !image.sprite || image.sprite->size.x == 0) return;
  box->size.y = box->size.x * image.sprite->size.y / image.sprite->size.x;
}

SceneObject& PlaceAt(SceneObject& object, glm::vec3 position, glm::vec3 scale, SceneObject* parent, bool keepWorld) {
  object.SetParent(parent, keepWorld ? SceneObject::Keep::WORLD_PLACE : SceneObject::Keep::LOCAL_PLACE);
  object.scale = scale;
  object.position = position;
  if (object.box && object.box->anchorMin == glm::vec2(0) && object.box->anchorMax == glm::vec2(1))
    object.box->size = glm::vec2(0);
  return object;
}

SceneObject& InstantiateAt(const SceneObject& original, SceneObject* parent, glm::vec3 position, glm::vec3 scale,
                           bool keepWorld) {
  return PlaceAt(Instantiate(original), position, scale, parent, keepWorld);
}

}  // namespace DisplayUtils
