#include "ads/BannerArea.h"

#include "core/CommonExtensions.h"
#include "engine/ui/Canvas.h"

static constexpr float GAP = 10;

void BannerArea::OnWake() {
  ins = this;
  if (const SceneObject* parent = Object().Parent())  // in front of all beside it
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
}

void BannerArea::Describe(Type<BannerArea>& type) { type.Field("listReposition", &BannerArea::listReposition); }
REGISTER_TYPE(BannerArea);
