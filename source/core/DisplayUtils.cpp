#include "core/DisplayUtils.h"

#include <algorithm>

#include "engine/motion/Tween.h"
#include "engine/ui/Controls.h"

namespace DisplayUtils {

void FitHeightToSprite(Image& image) {
  ElementRect* rect = image.Object().rect.get();
  if (!rect || !image.sprite || image.sprite->size.x == 0) return;
  rect->size.y = rect->size.x * image.sprite->size.y / image.sprite->size.x;
}

void ShowIcon(Image& image, const Ref<Sprite>& icon) {
  image.sprite = icon;
  image.Object().SetActive(icon != nullptr);
  FitHeightToSprite(image);
}

// Does nothing if the view is already at `part`: an animation would only block the player's own scrolling.
void ScrollTo(ScrollView& view, float part, float seconds) {
  if (view.Position().x == part) return;
  TweenFloat(
      view, [&view] { return view.Position().x; }, [&view](float x) { view.SetPosition({x, view.Position().y}); }, part,
      seconds);
}

void ScrollTo(ScrollView& view, const SceneObject& element) {
  const SceneObject& row = *view.content;
  const float seen = view.Object().Extent().x, hidden = row.Extent().x - seen;
  if (hidden <= 0) return;
  const float middle = element.LocalPosition().x - row.LowerLeft().x;
  ScrollTo(view, std::clamp((middle - seen / 2) / hidden, 0.0f, 1.0f), 0.3f);
}

SceneObject& PlaceAt(SceneObject& object, glm::vec3 position, glm::vec3 scale, SceneObject* parent, bool keepWorld) {
  object.SetParent(parent, keepWorld ? SceneObject::Keep::WORLD_PLACE : SceneObject::Keep::LOCAL_PLACE);
  object.scale = scale;
  object.position = position;
  if (object.rect && object.rect->anchorMin == glm::vec2(0) && object.rect->anchorMax == glm::vec2(1))
    object.rect->size = glm::vec2(0);
  return object;
}

SceneObject& InstantiateAt(const SceneObject& original, SceneObject* parent, glm::vec3 position, glm::vec3 scale,
                           bool keepWorld) {
  return PlaceAt(Instantiate(original), position, scale, parent, keepWorld);
}

}  // namespace DisplayUtils
