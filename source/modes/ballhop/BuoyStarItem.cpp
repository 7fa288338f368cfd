#include "modes/ballhop/BuoyStarItem.h"

#include "modes/ballhop/LevelGenerator.h"
#include "modes/ballhop/Player.h"
#include "modes/ballhop/SkipballGameManager.h"

REGISTER_TYPE(BuoyStarItem);

void BuoyStarItem::OnWake() {
  Player& ball = *SkipballGameManager::ins->player;
  ball.onLanded.Add(this, &BuoyStarItem::OnLanded);
  ball.onMissed.Add(this, &BuoyStarItem::OnMissed);
}

void BuoyStarItem::Init(const LuckyItemInfo& info) {
  LuckyItem::Init(info);
  seat = SkipballGameManager::ins->levelGenerator->GetSpecificPlatform(platformsAhead);
  Object().SetParent(&seat->Object(), SceneObject::Keep::LOCAL_PLACE);
  Object().position = glm::vec3(0);
  Object().scale = glm::vec3(1);
}

// Removes the starfish from its platform after the ball has hit or missed the platform, because platforms are reused.
void BuoyStarItem::LeavePlatform(const Platform& platform, bool isCaught) {
  if (!IsStarted() || &platform != seat.get()) return;
  Object().SetParent(nullptr, SceneObject::Keep::LOCAL_PLACE);
  isCaught ? OnActivate() : End();
}

void BuoyStarItem::AnimateActivation() {
  Object().SetWorldPosition(PlaceByHealthBar());
  StartPulse();
}

void BuoyStarItem::Describe(Type<BuoyStarItem>& type) {
  type.Base<LuckyItem>().Field("platformsAhead", &BuoyStarItem::platformsAhead);
}
