#include "ads/BannerArea.h"

#include "core/CommonExtensions.h"
#include "engine/ui/Canvas.h"

static constexpr float GAP = 10;

void BannerArea::OnWake() {
  ins = this;
  if (const SceneObject* parent = Object().Parent())  // draws this object in front of its siblings
    Object().SetSiblingIndex(static_cast<int>(parent->Children().size()) - 1);
}

void BannerArea::OnUpdate() {
  const Canvas* canvas = Object().GetAbove<Canvas>();
  if (appliedRatio == heightDevideWidth || !canvas) return;
  appliedRatio = heightDevideWidth;
  const float height = GAP + canvas->Object().Extent().x * appliedRatio;
  LayoutOffsetExtensions::SetHeight(Object(), height - Object().position.y);
  for (const Ref<SceneObject>& element : listReposition)
    if (element) LayoutOffsetExtensions::SetBottom(*element, height);
  const float oldLift = std::exchange(lift, height - GAP);
  for (const Ref<SceneObject>& element : listLift)
    if (element) element->position.y += lift - oldLift;
}

void BannerArea::Describe(Type<BannerArea>& type) {
  type.Field("listReposition", &BannerArea::listReposition).Field("listLift", &BannerArea::listLift);
}
REGISTER_TYPE(BannerArea);
