#include "gameplay/stagecraft/BelowHitLine.h"

#include "gameplay/HitLines.h"

void BelowHitLine::OnLateUpdate() {
  glm::vec3 place = Object().WorldPosition();
  place.y = HitLines::ins->tTapArea->WorldPosition().y - distance;
  Object().SetWorldPosition(place);
}

REGISTER_TYPE(BelowHitLine);
