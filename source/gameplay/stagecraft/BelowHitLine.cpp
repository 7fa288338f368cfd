#include "gameplay/stagecraft/BelowHitLine.h"

#include "gameplay/HitLines.h"

void BelowHitLine::OnLateUpdate() {
  if (!HitLines::ins || !HitLines::ins->tTapArea) return;  // the moon's road has none
  glm::vec3 place = Object().WorldPosition();
  place.y = HitLines::ins->tTapArea->WorldPosition().y - distance;
  Object().SetWorldPosition(place);
}

REGISTER_TYPE(BelowHitLine);
